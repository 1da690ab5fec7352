#include "display/text/ShapedText.h"

#include <algorithm>

#include "base/Utf8.h"

namespace marovell {
namespace {

using Ending = TextGlyph::Ending;
using FontList = std::vector<std::shared_ptr<Font>>;

// Letters whose glyphs simply stand side by side: Latin, Greek, Cyrillic, signs, Korean, Chinese, Japanese.
bool standsAlone(char32_t letter) {
    static constexpr std::pair<char32_t, char32_t> ranges[] = {
        {0x0020, 0x02FF}, {0x0370, 0x0482}, {0x048A, 0x058F}, {0x1E00, 0x200B}, {0x2010, 0x20CF}, {0x2100, 0x3029},
        {0x3030, 0x3098}, {0x309B, 0xA48F}, {0xAC00, 0xD7A3}, {0xF900, 0xFAFF}, {0xFF00, 0xFFEF}};
    return std::ranges::any_of(ranges, [&](auto range) { return letter >= range.first && letter <= range.second; });
}

// Letters that leave no mark; every font can show them.
bool isBlank(char32_t letter) {
    return letter <= ' ' || letter == 0x00A0 || (letter >= 0x2000 && letter <= 0x200F) || letter == 0xFE0F;
}

bool has(Font& font, char32_t letter) {
    return isBlank(letter) || font.letter(letter).glyph != 0;
}

// The fonts that set a text, so that each letter is taken from the first that has it. Letters that no font has don't
// matter.
FontList choose(const FontList& fonts, const std::vector<StyledLetter>& letters) {
    const auto shows = [&](const std::shared_ptr<Font>& font) {
        return std::ranges::all_of(letters, [&](const StyledLetter& letter) {
            return has(*font, letter.code) ||
                   std::ranges::none_of(fonts, [&](const auto& other) { return has(*other, letter.code); });
        });
    };
    const auto found = std::ranges::find_if(fonts, shows);
    if (found != fonts.end()) return {*found};
    FontList all(fonts.begin() + 1, fonts.end());  // they are made to match each other
    all.push_back(fonts.front());
    return all;
}

const std::shared_ptr<Font>& fontFor(char32_t letter, const FontList& fonts) {
    const auto found = std::ranges::find_if(fonts, [&](const auto& font) { return has(*font, letter); });
    return found == fonts.end() ? fonts.front() : *found;
}

}  // namespace

void ShapedText::set(std::string_view text, bool markup, const Typeface& face, Color color, LineBreaks& lineBreaks) {
    if (face.regular.empty()) {
        *this = {};
        return;
    }
    if (m_font != face.regular.front()) m_font = face.regular.front();
    if (markup) {
        setLetters(markedLetters(text, color), face, lineBreaks);
    } else if (!setPlainly(text, color)) {
        setLetters(plainLetters(text, color), face, lineBreaks);
    }
}

float ShapedText::lineDistance() const {
    constexpr float closer = 0.9F;  // fonts that help out are made for books and leave more room than a game has
    float distance = m_font ? m_font->lineHeight() : 0;
    for (const TextStyle& style : m_styles) distance = std::max(distance, closer * style.font->lineHeight());
    return distance;
}

// The short way for letters that stand side by side in the font asked for, such as a number that changes every frame.
// Tells whether it could be gone.
bool ShapedText::setPlainly(std::string_view text, Color color) {
    m_keepsPlaces = m_styles.size() == 1 && m_styles[0].font == m_font;
    if (!m_keepsPlaces || m_styles[0].color != color) m_styles = {{m_font, color}};
    const std::size_t before = m_glyphs.size();
    m_glyphs.resize(text.size());
    TextGlyph* next = m_glyphs.data();
    for (std::size_t i = 0; i < text.size(); ++next) {
        const auto index = static_cast<std::uint32_t>(i);
        const char32_t letter = nextLetter(text, i);
        const Font::Letter& own = m_font->letter(letter);
        const bool blank = letter == ' ';
        if (!standsAlone(letter) || (own.glyph == 0 && !blank)) return false;

        float advance = own.advance;
        Ending ending = Ending::none;
        if (i < text.size()) {
            std::size_t behind = i;
            const char32_t follower = nextLetter(text, behind);
            advance += m_font->kerning(letter, follower);
            if (LineBreaks::between(letter, follower)) ending = Ending::word;
        }
        const TextGlyph glyph{own.glyph, index, advance, 0, 0, next->x, next->y, 0, ending, blank};
        m_keepsPlaces &= glyph.takesRoomOf(*next);
        *next = glyph;
    }
    m_glyphs.resize(next - m_glyphs.data());
    m_keepsPlaces &= m_glyphs.size() == before;
    return true;
}

void ShapedText::setLetters(const std::vector<StyledLetter>& letters, const Typeface& face, LineBreaks& lineBreaks) {
    m_glyphs.clear();
    m_styles.clear();
    m_keepsPlaces = false;

    const FontList regular = choose(face.regular, letters);
    const FontList bold = choose(face.bold, letters);
    std::vector<std::uint8_t> styles(letters.size());
    for (std::size_t i = 0; i < letters.size(); ++i) {
        const StyledLetter& letter = letters[i];
        const FontList& fonts = letter.bold ? bold : regular;
        styles[i] = i > 0 && isBlank(letter.code) ? styles[i - 1] : styleOf(fontFor(letter.code, fonts), letter.color);
    }
    std::u32string codes;
    for (const StyledLetter& letter : letters) codes += letter.code;

    for (std::size_t begin = 0; begin < letters.size();) {
        std::size_t end = begin + 1;
        while (end < letters.size() && styles[end] == styles[begin]) ++end;
        addRun(codes, begin, end, styles[begin]);
        begin = end;
    }
    const std::vector<bool> breaks = lineBreaks.after(codes);
    for (std::size_t i = 0; i < m_glyphs.size(); ++i) {
        TextGlyph& glyph = m_glyphs[i];
        const std::size_t behind = i + 1 < m_glyphs.size() ? m_glyphs[i + 1].index : letters.size();
        if (behind > glyph.index) {
            const std::size_t last = behind - 1;
            glyph.ending = codes[last] == '\n' ? Ending::line : breaks[last] ? Ending::word : Ending::none;
        }
        glyph.index = letters[glyph.index].index;
    }
}

std::uint8_t ShapedText::styleOf(const std::shared_ptr<Font>& font, Color color) {
    const TextStyle style{font, color};
    const auto known = std::ranges::find(m_styles, style);
    if (known != m_styles.end()) return static_cast<std::uint8_t>(known - m_styles.begin());
    if (m_styles.size() == 256) return 255;  // more colours than a text can have
    m_styles.push_back(style);
    return static_cast<std::uint8_t>(m_styles.size() - 1);
}

// Adds the glyphs of letters in one style; for now, their index is the number of their letter.
void ShapedText::addRun(std::u32string_view letters, std::size_t begin, std::size_t end, std::uint8_t style) {
    for (const Font::Shaped& shaped : m_styles[style].font->shape(letters.substr(begin, end - begin))) {
        const auto number = static_cast<std::uint32_t>(begin + shaped.letter);
        const char32_t letter = letters[number];
        const float advance = letter < ' ' ? 0 : shaped.advance;
        m_glyphs.push_back(
            {shaped.glyph, number, advance, shaped.x, shaped.y, 0, 0, style, Ending::none, isBlank(letter)});
    }
}

}  // namespace marovell
