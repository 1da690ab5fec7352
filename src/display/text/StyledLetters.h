#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "display/Color.h"

namespace marovell {

// A letter of a text on its way to the screen.
struct StyledLetter {
    char32_t code;
    std::uint32_t index;  // its first byte in the text
    Color color;
    bool bold;
};

std::vector<StyledLetter> plainLetters(std::string_view text, Color color);

// Reads a text with simple markup: <b>bold</b>, <font color="#FFEA79">coloured</font>, <br/>, &lt; &gt; &amp; &quot;
// Other tags are left out; a "<" that begins no tag stands for itself.
std::vector<StyledLetter> markedLetters(std::string_view text, Color color);

}  // namespace marovell
