/*
 * Fills the tables behind letter() and kerning() with what the derived font finds, and sets runs
 * that need no joining, letter by letter.
 */
#include "display/text/Font.h"

namespace marovell {

const Font::Letter& Font::learnLetter(char32_t code) {
    if (code < plain) return m_plain[code] = findLetter(code);
    const auto [found, isNew] = m_letters.try_emplace(code);
    if (isNew) found->second = findLetter(code);
    return found->second;
}

float Font::learnKerning(char32_t left, char32_t right) {
    // The left letter chooses the row: A (65) before V (86) is kept at 65 * 128 + 86 = 8406.
    if (left < plain && right < plain) return m_plainKerning[left * plain + right] = findKerning(left, right);
    constexpr char32_t eastern = 0x2E80;  // set in squares, without kerning
    if (left >= eastern || right >= eastern) return 0;
    const auto [found, isNew] = m_kerning.try_emplace(std::uint64_t(left) << 32 | right);
    if (isNew) found->second = findKerning(left, right);
    return found->second;
}

std::vector<Font::Shaped> Font::shape(std::u32string_view run) {
    std::vector<Shaped> shaped;
    for (std::uint32_t i = 0; i < run.size(); ++i) {
        const Letter& own = letter(run[i]);
        // Kerning goes into the advance of the left letter, so the last one gets none.
        const float space = i + 1 < run.size() ? kerning(run[i], run[i + 1]) : 0;
        shaped.push_back({own.glyph, i, own.advance + space, 0, 0});
    }
    return shaped;
}

}  // namespace marovell
