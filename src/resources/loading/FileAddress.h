#pragma once

#include <string>
#include <string_view>

namespace marovell {

// What the addresses and ids of resource files tell. An address may carry the version of its file: "main/chips_7.png".
struct FileAddress {
    static std::string extension(std::string_view url);         // "png": three small letters at most
    static std::string version(std::string_view url);           // "7"
    static std::string withoutVersion(const std::string& url);  // "main/chips.png"

    // Whether it is below the folder from which it counts.
    static bool isInside(std::string_view url);

    // The name by which an asset is known: the id of its file up to the first point.
    static std::string assetName(std::string_view id) { return std::string(id.substr(0, id.find('.'))); }
};

}  // namespace marovell
