#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

struct _ThBrk;

namespace marovell {

// Where a line of text may end. Korean breaks between words, as all languages with blanks do; Thai writes its words
// without blanks, a dictionary tells them apart.
class LineBreaks {
public:
    // Tells whether a new line may begin between two letters.
    static bool between(char32_t left, char32_t right) {
        constexpr char32_t wordSpace = 0x200B;  // a break without a blank
        if (right == ' ') return false;         // blanks hang over the end of their line
        if (left == ' ') return std::u32string_view(U"?!:;»").find(right) == std::u32string_view::npos;  // as in French
        if (left == '-') return right > '9';
        return left == wordSpace;
    }

    // The letters of a text after which a new line may begin.
    std::vector<bool> after(std::u32string_view text);

private:
    void addThaiWords(std::u32string_view text, std::size_t begin, std::size_t end, std::vector<bool>& breaks);

    std::shared_ptr<_ThBrk> m_thaiWords;  // loaded for the first Thai text
};

}  // namespace marovell
