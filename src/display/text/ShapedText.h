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

    bool takesRoomOf(const TextGlyph& other) const {
        return advance == other.advance && shiftX == other.shiftX && shiftY == other.shiftY && ending == other.ending &&
               blank == other.blank;
    }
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
    // With `markup`, its tags are obeyed.
    void set(std::string_view text, bool markup, const Typeface& face, Color color, LineBreaks& lineBreaks);

    std::vector<TextGlyph>& glyphs() { return m_glyphs; }
    const std::vector<TextGlyph>& glyphs() const { return m_glyphs; }
    const std::vector<TextStyle>& styles() const { return m_styles; }

    // Whether each glyph takes the room of the one before it there, and so has its place already. Digits are all as
    // wide, so that most numbers don't need to be laid out again.
    bool keepsPlaces() const { return m_keepsPlaces; }

    // Lines are as high as the font asked for wants them, whichever font helps out, so that texts of all languages
    // stand on the same base line. Only the lines after the first keep the distance that the other font needs. All in
    // ems.
    float ascent() const { return m_font ? m_font->ascent() : 0; }
    float descent() const { return m_font ? m_font->descent() : 0; }
    float lineDistance() const;

private:
    bool setPlainly(std::string_view text, Color color);
    void setLetters(const std::vector<StyledLetter>& letters, const Typeface& face, LineBreaks& lineBreaks);
    std::uint8_t styleOf(const std::shared_ptr<Font>& font, Color color);
    void addRun(std::u32string_view letters, std::size_t begin, std::size_t end, std::uint8_t style);

    std::shared_ptr<Font> m_font;  // the one asked for
    std::vector<TextGlyph> m_glyphs;
    std::vector<TextStyle> m_styles;
    bool m_keepsPlaces = false;
};

}  // namespace marovell
