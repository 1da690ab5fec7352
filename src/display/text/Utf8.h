#pragma once

#include <cstdint>
#include <string_view>

namespace marovell {

// Reads the letter that begins at `position` and moves on behind it. A byte that is no valid UTF-8 counts as one
// replacement character, so any input can be shown.
char32_t nextLongLetter(std::string_view text, std::size_t& position);
inline char32_t nextLetter(std::string_view text, std::size_t& position) {
    const auto first = static_cast<unsigned char>(text[position]);
    return first < 0x80 ? text[position++] : nextLongLetter(text, position);
}

}  // namespace marovell
