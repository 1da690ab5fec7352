#include "display/text/TextLayout.h"

#include <algorithm>
#include <cmath>

namespace marovell {
namespace {

using Ending = TextGlyph::Ending;

constexpr float endless = std::numeric_limits<float>::infinity();

// Where the part of a room begins that lies at its start (0), in its middle (1) or at its end (2).
float aligned(int where, float room, float part) {
    return (room - part) * static_cast<float>(where) / 2;
}

}  // namespace

void TextLayout::place(ShapedText& text, const TextFormat& format) {
    std::vector<TextGlyph>& glyphs = text.glyphs();
    const bool growsSideways = format.autoSize == AutoSize::sideways || format.autoSize == AutoSize::both;
    const bool growsDownwards = format.autoSize == AutoSize::downwards || format.autoSize == AutoSize::both;

    m_emHeight = text.ascent() + text.descent();
    m_emLine = text.lineDistance();

    if (format.autoScale && format.autoSize == AutoSize::none) {
        shrink(glyphs, format);
    } else {
        breakLines(glyphs, growsSideways ? endless : format.width / format.size);
        measure(format.size);
    }
    m_width = growsSideways ? m_textWidth : format.width;
    m_height = growsDownwards ? m_textHeight : format.height;

    float y = aligned(static_cast<int>(format.verticalAlign), m_height, m_textHeight);
    for (Line& line : m_lines) {
        line.x = aligned(static_cast<int>(format.horizontalAlign), m_width, line.width * m_size);
        line.y = y;
        float x = line.x;
        for (std::size_t i = line.begin; i < line.end; ++i) {
            glyphs[i].x = x + glyphs[i].shiftX * m_size;
            glyphs[i].y = y + (text.ascent() + glyphs[i].shiftY) * m_size;
            x += glyphs[i].advance * m_size;
        }
        y += m_lineHeight;
    }
}

// Fills lines of a width in ems. Tells whether all words stayed whole.
bool TextLayout::breakLines(const std::vector<TextGlyph>& glyphs, float width) {
    m_lines.clear();
    bool whole = true;
    Line line{0, 0, 0};
    Line atWord = line;  // the line as it was behind its last word
    float pen = 0;
    for (std::size_t i = 0; i < glyphs.size(); ++i) {
        const TextGlyph& glyph = glyphs[i];
        const bool tooWide = !glyph.blank && pen + glyph.advance > width + 1e-4F;
        const bool newLetter = i > line.begin && glyph.index != glyphs[i - 1].index;
        if (tooWide && (atWord.end > line.begin || newLetter)) {
            if (atWord.end == line.begin) {
                atWord = {line.begin, i, line.width};
                whole = false;
            }
            m_lines.push_back(atWord);
            i = atWord.end - 1;
            line = atWord = {atWord.end, atWord.end, 0};
            pen = 0;
            continue;
        }
        pen += glyph.advance;
        line.end = i + 1;
        if (!glyph.blank) line.width = pen;
        if (glyph.ending == Ending::word) atWord = line;
        if (glyph.ending == Ending::line) {
            m_lines.push_back(line);
            line = atWord = {i + 1, i + 1, 0};
            pen = 0;
        }
    }
    m_lines.push_back(line);
    return whole;
}

void TextLayout::measure(float size) {
    float width = 0;
    for (const Line& line : m_lines) width = std::max(width, line.width);
    m_size = size;
    m_lineHeight = m_emLine * size;
    m_textWidth = width * size;
    m_textHeight = (m_emHeight + static_cast<float>(m_lines.size() - 1) * m_emLine) * size;
}

bool TextLayout::fits(const std::vector<TextGlyph>& glyphs, const TextFormat& format, float size) {
    const bool whole = breakLines(glyphs, format.width / size);
    measure(size);
    return whole && m_textWidth <= format.width && m_textHeight <= format.height;
}

// Looks for the largest size that fits. Sizes go in steps, so that texts share the pictures of their glyphs.
void TextLayout::shrink(const std::vector<TextGlyph>& glyphs, const TextFormat& format) {
    constexpr float step = 0.5F;
    if (fits(glyphs, format, format.size)) return;
    int small = 1;  // in steps; taken when nothing fits
    int large = static_cast<int>(std::ceil(format.size / step));
    while (large - small > 1) {
        const int middle = (small + large) / 2;
        (fits(glyphs, format, static_cast<float>(middle) * step) ? small : large) = middle;
    }
    fits(glyphs, format, static_cast<float>(small) * step);
}

}  // namespace marovell
