#include "display/text/TextLayout.h"

#include <algorithm>
#include <cmath>
#include <span>

namespace marovell {
namespace {

using Ending = TextGlyph::Ending;
using Lines = std::vector<TextLayout::Line>;

constexpr float endless = std::numeric_limits<float>::infinity();

// Where the part of a room begins that lies at its start (0), in its middle (1) or at its end (2).
float aligned(int where, float room, float part) {
    return (room - part) * static_cast<float>(where) / 2;
}

// Fills lines of a width in ems with some of a text's glyphs. Tells whether all words stayed whole.
bool fill(Lines& lines, const std::vector<TextGlyph>& glyphs, std::size_t begin, std::size_t end, float width) {
    bool whole = true;
    TextLayout::Line line{begin, begin, 0};
    TextLayout::Line atWord = line;  // the line as it was behind its last word
    float pen = 0;
    for (std::size_t i = begin; i < end; ++i) {
        const TextGlyph& glyph = glyphs[i];
        const bool tooWide = !glyph.blank && pen + glyph.advance > width + 1e-4F;
        const bool newLetter = i > line.begin && glyph.index != glyphs[i - 1].index;
        if (tooWide && (atWord.end > line.begin || newLetter)) {
            if (atWord.end == line.begin) {
                atWord = {line.begin, i, line.width};
                whole = false;
            }
            lines.push_back(atWord);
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
            lines.push_back(line);
            line = atWord = {i + 1, i + 1, 0};
            pen = 0;
        }
    }
    lines.push_back(line);
    return whole;
}

// Breaks a paragraph again, in the narrowest width that takes no more lines.
void even(std::span<TextLayout::Line> paragraph, const std::vector<TextGlyph>& glyphs, float longest) {
    const std::size_t end = paragraph.back().end;
    const bool hasBreak = glyphs[end - 1].ending == Ending::line;
    float tooNarrow = 0, wide = longest;
    for (int step = 0; step < 8; ++step) {
        const float width = (tooNarrow + wide) / 2;
        Lines lines;
        const bool whole = fill(lines, glyphs, paragraph.front().begin, hasBreak ? end - 1 : end, width);
        if (whole && lines.size() == paragraph.size()) {
            std::ranges::copy(lines, paragraph.begin());
            wide = width;
        } else {
            tooNarrow = width;
        }
    }
    paragraph.back().end = end;
}

// Paragraphs that don't begin at the left leave no word or two alone in their last line.
void fillLastLines(Lines& lines, const std::vector<TextGlyph>& glyphs) {
    constexpr float lonely = 0.45F;  // of the longest line
    for (std::size_t first = 0, next = 0; first < lines.size(); first = next) {
        float longest = 0;
        do {
            longest = std::max(longest, lines[next++].width);
        } while (next < lines.size() && glyphs[lines[next].begin - 1].ending != Ending::line);
        if (next - first > 1 && lines[next - 1].width < lonely * longest) {
            even(std::span(lines).subspan(first, next - first), glyphs, longest);
        }
    }
}

}  // namespace

void TextLayout::place(ShapedText& text, const TextFormat& format) {
    const bool isSameFormat = std::exchange(m_format, format) == format;
    if (isSameFormat && text.keepsPlaces()) return;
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
    if (m_lines.size() > 1 && format.horizontalAlign != HorizontalAlign::left) {
        fillLastLines(m_lines, glyphs);
        measure(m_size);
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

bool TextLayout::breakLines(const std::vector<TextGlyph>& glyphs, float width) {
    m_lines.clear();
    return fill(m_lines, glyphs, 0, glyphs.size(), width);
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

// Looks for the largest size that fits. Sizes go in steps, so that texts share the pictures of their glyphs. What is
// centred and too wide stands on something, and then keeps clear of its rims.
void TextLayout::shrink(const std::vector<TextGlyph>& glyphs, TextFormat format) {
    constexpr float step = 0.5F, clearOfRims = 0.9F;
    if (fits(glyphs, format, format.size)) return;
    if (format.horizontalAlign == HorizontalAlign::center) format.width *= clearOfRims;
    int small = 1;  // in steps; taken when nothing fits
    int large = static_cast<int>(std::ceil(format.size / step));
    while (large - small > 1) {
        const int middle = (small + large) / 2;
        (fits(glyphs, format, static_cast<float>(middle) * step) ? small : large) = middle;
    }
    fits(glyphs, format, static_cast<float>(small) * step);
}

}  // namespace marovell
