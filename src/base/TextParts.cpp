/*
 * Small helpers that split a text, read a number from it or replace a part of it.
 */
#include "base/TextParts.h"

#include <charconv>

namespace marovell {

std::vector<std::string> partsOf(std::string_view text, std::string_view separators) {
    // Starts with one part and adds another at each separator, so "a__b" gives "a", "" and "b".
    std::vector<std::string> parts(1);
    for (const char letter : text) {
        if (separators.find(letter) != separators.npos) {
            parts.emplace_back();
        } else {
            parts.back() += letter;
        }
    }
    return parts;
}

int numberOrZero(std::string_view text) {
    int number = 0;
    const char* const end = text.data() + text.size();
    // Digits followed by anything else give 0. So does a number too large for int, because
    // from_chars then leaves the 0 in place.
    return std::from_chars(text.data(), end, number).ptr == end ? number : 0;
}

std::string withFirstReplaced(std::string text, std::string_view part, std::string_view by) {
    if (const auto place = text.find(part); place != std::string::npos) text.replace(place, part.size(), by);
    return text;
}

}  // namespace marovell
