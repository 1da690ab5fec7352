/*
 * Decodes UTF-8 letter by letter. lettersOf cuts a text at the places where nextLetter stops, and
 * withoutControls examines those pieces one by one.
 */
#include "base/Utf8.h"

namespace marovell {

char32_t nextLongLetter(std::string_view text, std::size_t& position) {
    constexpr char32_t replacement = 0xFFFD;
    // The least value that needs so many further bytes; a smaller one was written longer than
    // necessary and is refused.
    constexpr char32_t smallest[] = {0, 0x80, 0x800, 0x10000};

    // Moves on by one byte at first. When the letter proves invalid, position stays there, so
    // reading goes on with the very next byte.
    const auto first = static_cast<unsigned char>(text[position++]);
    const int more = first >= 0xF8 ? 0 : first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : first >= 0xC0 ? 1 : 0;
    if (more == 0 || position + more > text.size()) return replacement;

    // Keeps the value bits of the first byte. For E2 82 AC two bytes follow, the mask is 0x0F and
    // leaves 2, and the loop makes 0x20AC of it.
    char32_t letter = first & (0x3F >> more);
    for (int i = 0; i < more; ++i) {
        const char byte = text[position + i];
        if (!isWithinLetter(byte)) return replacement;
        letter = letter << 6 | (byte & 0x3F);
    }
    const bool surrogate = letter >= 0xD800 && letter < 0xE000;
    if (letter < smallest[more] || letter > 0x10FFFF || surrogate) return replacement;
    position += more;
    return letter;
}

std::vector<std::string_view> lettersOf(std::string_view text) {
    std::vector<std::string_view> letters;
    // nextLetter moves end by at least one byte, so the loop ends, and the pieces put together are
    // the whole text again.
    for (std::size_t begin = 0, end = 0; begin < text.size(); begin = end) {
        nextLetter(text, end);
        letters.push_back(text.substr(begin, end - begin));
    }
    return letters;
}

std::string withoutControls(std::string_view text, std::string_view kept) {
    std::string harmless;
    for (const std::string_view written : lettersOf(text)) {
        std::size_t begin = 0;
        const char32_t letter = nextLetter(written, begin);
        // Besides those below 0x20, this covers 0x7F and the second control range up to 0x9F.
        const bool isControl = letter < 0x20 || (letter >= 0x7F && letter < 0xA0);
        harmless += isControl && kept.find(written) == kept.npos ? " " : written;
    }
    return harmless;
}

}  // namespace marovell
