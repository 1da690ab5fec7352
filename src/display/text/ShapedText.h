#pragma once

#include <string_view>

#include "display/Color.h"
#include "display/text/Fonts.h"
#include "display/text/StyledLetters.h"

namespace marovell {

// A glyph of a text. Until the text is laid out in lines, it has no place.
struct TextGlyph {
    enum class Ending : std::uint8_t { none, word, line };

    std::uint32_t glyph;
    std::uint32_t index;   // where its letter begins in the text, in bytes
    float advance;         // in ems, as are the shifts
    float shiftX, shiftY;  // from the pen to where it is drawn, as for accents that stack
    float x, y;            // the pen on the base line, in stage units from the upper left corner of the text's box
    std::uint8_t style;    // which of the text's styles it has
    Ending ending;         // what may end behind it
    bool blank;            // has no picture
};

struct TextStyle {
    std::shared_ptr<Font> font;
    Color color;

    bool operator==(const TextStyle&) const = default;
};

// A text turned into glyphs, in one endless line. A text with letters that its font lacks is set wholly in a font that
// has them; only when there is none, several share the work.
class ShapedText {
public:
    void set(std::string_view text, const Typeface& face, Color color, LineBreaks& lineBreaks);
    void setMarked(std::string_view text, const Typeface& face, Color color, LineBreaks& lineBreaks);

    std::vector<TextGlyph>& glyphs() { return m_glyphs; }
    const std::vector<TextGlyph>& glyphs() const { return m_glyphs; }
    const std::vector<TextStyle>& styles() const { return m_styles; }

private:
    bool setPlainly(std::string_view text, const std::shared_ptr<Font>& font, Color color);
    void setLetters(const std::vector<StyledLetter>& letters, const Typeface& face, LineBreaks& lineBreaks);
    std::uint8_t styleOf(const std::shared_ptr<Font>& font, Color color);
    void addRun(std::u32string_view letters, std::size_t begin, std::size_t end, std::uint8_t style);

    std::vector<TextGlyph> m_glyphs;
    std::vector<TextStyle> m_styles;
};

}  // namespace marovell
