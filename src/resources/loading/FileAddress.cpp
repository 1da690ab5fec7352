/*
 * Takes addresses apart as text, by their points, slashes and underscores; isInside() alone treats
 * them as paths, without looking at the disk.
 */
#include "resources/loading/FileAddress.h"

#include <filesystem>

#include "platform/Letters.h"

namespace marovell {

std::string FileAddress::extension(std::string_view url) {
    // "a.jpeg" gives "jpe". Without a point, npos + 1 is 0 and the first three letters come out.
    return inSmallLetters(std::string(url.substr(url.rfind('.') + 1, 3)));
}

std::string FileAddress::version(std::string_view url) {
    const std::string_view file = url.substr(url.rfind('/') + 1), name = file.substr(0, file.find('.'));
    const std::size_t mark = name.find('_');
    if (mark == name.npos) return {};
    const std::string_view rest = name.substr(mark + 1);
    // Ends at a second underscore: "chips_7_2.png" gives "7" too.
    return std::string(rest.substr(0, rest.find('_')));
}

std::string FileAddress::withoutVersion(const std::string& url) {
    const std::size_t point = url.find('.'), mark = url.find('_');
    if (point == url.npos || mark > point) return url;
    // Keeps one extension only: "main/chips_7.png.zip" becomes "main/chips.png".
    const std::string end = url.substr(point, url.find('.', point + 1) - point);
    return url.substr(0, mark) + end;
}

bool FileAddress::isInside(std::string_view url) {
    const std::filesystem::path path = std::filesystem::path(url).lexically_normal();
    // Normalized first, so that "a/../../b" shows as "../b" and is refused.
    return !path.empty() && path.is_relative() && *path.begin() != ".." && path != ".";
}

}  // namespace marovell
