#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace marovell {

// Reads the letter that begins at `position` and moves on behind it. A byte that is no valid UTF-8 counts as one
// replacement character, so any input can be shown.
char32_t nextLongLetter(std::string_view text, std::size_t& position);
inline char32_t nextLetter(std::string_view text, std::size_t& position) {
    const auto first = static_cast<unsigned char>(text[position]);
    return first < 0x80 ? text[position++] : nextLongLetter(text, position);
}

// The letters of a text, each as it is written there.
std::vector<std::string_view> lettersOf(std::string_view text);

// The text with a blank in place of each control character, since those could steer a terminal. Those in `kept` stay.
std::string withoutControls(std::string_view text, std::string_view kept = {});

// Whether a byte goes on with a letter that an earlier one began.
constexpr bool isWithinLetter(char byte) {
    return (byte & 0xC0) == 0x80;
}

}  // namespace marovell
