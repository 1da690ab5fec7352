#pragma once

#include <string>

#include "display/text/ShapedText.h"

namespace marovell {

enum class HorizontalAlign { left, center, right };
enum class VerticalAlign { top, center, bottom };

// Which sides of a text's box follow the text. A text that does not grow sideways is broken into lines.
enum class AutoSize { none, sideways, downwards, both };

struct TextFormat {
    float size = 12;
    float width = 100, height = 100;  // of the box; a side that follows the text is not read
    HorizontalAlign horizontalAlign = HorizontalAlign::center;
    VerticalAlign verticalAlign = VerticalAlign::center;
    AutoSize autoSize = AutoSize::none;
    bool autoScale = false;  // makes the letters smaller until all fits the box

    bool operator==(const TextFormat&) const = default;
};

// Breaks a text into lines and gives each glyph its place in the text's box.
class TextLayout {
public:
    struct Line {
        std::size_t begin, end;  // of its glyphs
        float width;             // in ems, without blanks at its end
        float x = 0, y = 0;      // upper left corner, in stage units
    };

    void place(ShapedText& text, const TextFormat& format);

    const std::vector<Line>& lines() const { return m_lines; }
    float lineHeight() const { return m_lineHeight; }  // in stage units, as all that follows

    // The size of the letters, which may have been made smaller.
    float size() const { return m_size; }

    // The size of the box.
    float width() const { return m_width; }
    float height() const { return m_height; }

    // The size of the text itself.
    float textWidth() const { return m_textWidth; }
    float textHeight() const { return m_textHeight; }

private:
    bool breakLines(const std::vector<TextGlyph>& glyphs, float width);
    bool fits(const std::vector<TextGlyph>& glyphs, const TextFormat& format, float size);
    void shrink(const std::vector<TextGlyph>& glyphs, TextFormat format);
    void measure(float size);

    TextFormat m_format;
    std::vector<Line> m_lines;
    float m_emHeight = 0;  // of a text of one line, in ems
    float m_emLine = 0;    // from line to line, in ems
    float m_size = 0;
    float m_lineHeight = 0;
    float m_width = 0, m_height = 0;
    float m_textWidth = 0, m_textHeight = 0;
};

}  // namespace marovell
