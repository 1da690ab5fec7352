#include "display/TextField.h"

#include <cmath>

#include "display/Stage.h"

namespace marovell {

TextField::TextField(double width, double height, std::string_view text, std::string font, double size, Color color)
    : m_text(text), m_font(std::move(font)), m_color(color) {
    m_format.size = float(size);
    m_format.width = float(width);
    m_format.height = float(height);
}

void TextField::text(std::string_view text) {
    if (m_text == text) return;
    m_text = text;
    changed();
}

void TextField::font(std::string name) {
    if (m_font == name) return;
    m_font = std::move(name);
    m_fontsRevision = 0;
    changed();
}

void TextField::width(double width) {
    change(m_format.width, float(width / std::abs(scaleX())));
}

void TextField::height(double height) {
    change(m_format.height, float(height / std::abs(scaleY())));
}

void TextField::changed() {
    m_changed = true;
    repaint();
}

Rect TextField::content() const {
    const TextLayout& text = layout();
    return {0, 0, text.width(), text.height()};
}

Rect TextField::textBounds() const {
    const TextLayout& text = layout();
    const TextLayout::Line& first = text.lines().front();
    double left = first.x;
    for (const TextLayout::Line& line : text.lines()) left = std::min<double>(left, line.x);
    return {left, first.y, text.textWidth(), text.textHeight()};
}

const TextLayout& TextField::layout() const {
    if (m_fontsRevision != m_fonts.revision()) {
        m_typeface = m_fonts.typeface(m_font);
        m_fontsRevision = m_fonts.revision();
        m_changed = true;
    }
    if (m_changed) {
        m_shaped.set(m_text, m_markup, *m_typeface, m_color, m_fonts.lineBreaks());
        m_layout.place(m_shaped, m_format);
        m_changed = false;
    }
    return m_layout;
}

void TextField::paint(std::vector<Patch>& patches) const {
    m_sheets.clear();
    if (layout().size() <= 0) return;
    const double density = stage() ? stage()->density() : 1;
    const GlyphLook letters{float(m_layout.size() * density)};
    GlyphLook outlined = letters;
    if (m_outline) outlined.outline = float(m_outline->width * density);
    if (m_glow) {
        GlyphLook soft = outlined;
        soft.blur = float(m_glow->radius * density);
        paint(patches, soft, {}, Ink(m_glow->color, m_glow->alpha));
    }
    if (m_shadow) {
        const Point shift{m_shadow->distance * std::cos(m_shadow->angle),
                          m_shadow->distance * std::sin(m_shadow->angle)};
        paint(patches, outlined, shift, Ink(m_shadow->color, m_shadow->alpha));
    }
    if (m_outline) paint(patches, outlined, {}, Ink(m_outline->color, m_outline->alpha));
    paint(patches, letters, {}, {});
}

// Adds the letters in one look; without an ink, they have their own.
void TextField::paint(std::vector<Patch>& patches, const GlyphLook& look, Point shift, std::optional<Ink> ink) const {
    const std::size_t first = m_sheets.size();
    for (const TextStyle& style : m_shaped.styles()) m_sheets.push_back(style.font->sheet(look));

    const float size = m_layout.size();
    const float density = look.size / size;
    for (const TextGlyph& glyph : m_shaped.glyphs()) {
        if (glyph.blank) continue;
        GlyphSheet& sheet = *m_sheets[first + glyph.style];
        const auto [pen, step] = sheet.snapped((glyph.x + float(shift.x)) * density);
        const float x = float(pen) / density;
        const float y = std::round((glyph.y + float(shift.y)) * density) / density;
        Patch patch = sheet.picture(glyph.glyph, step);
        if (patch.left == patch.right) continue;
        patch.left = x + patch.left * size;
        patch.right = x + patch.right * size;
        patch.top = y + patch.top * size;
        patch.bottom = y + patch.bottom * size;
        patch.ink = ink.value_or(Ink(m_shaped.styles()[glyph.style].color));
        patches.push_back(patch);
    }
}

Rect TextField::caret(std::size_t index) const {
    const TextLayout& text = layout();
    const std::vector<TextGlyph>& glyphs = m_shaped.glyphs();
    for (const TextLayout::Line& line : text.lines()) {
        const bool last = &line == &text.lines().back();
        for (std::size_t i = line.begin; i < line.end; ++i) {
            if (glyphs[i].index >= index) return {glyphs[i].x, line.y, 0, text.lineHeight()};
        }
        if (!last) continue;
        const double x =
            line.end == line.begin ? line.x : glyphs[line.end - 1].x + glyphs[line.end - 1].advance * text.size();
        return {x, line.y, 0, text.lineHeight()};
    }
    return {};
}

std::size_t TextField::indexAt(Point point) const {
    const TextLayout& text = layout();
    const std::vector<TextGlyph>& glyphs = m_shaped.glyphs();
    for (const TextLayout::Line& line : text.lines()) {
        const bool last = &line == &text.lines().back();
        if (!last && point.y >= line.y + text.lineHeight()) continue;
        for (std::size_t i = line.begin; i < line.end; ++i) {
            if (point.x < glyphs[i].x + glyphs[i].advance * text.size() / 2) return glyphs[i].index;
        }
        return last ? m_text.size() : glyphs[line.end - 1].index;
    }
    return m_text.size();
}

}  // namespace marovell
