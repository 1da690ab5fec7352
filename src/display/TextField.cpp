#include "display/TextField.h"

#include <cmath>

#include "display/Stage.h"

namespace marovell {

// What must be added to one colour to see the other. Nothing when that one is darker somewhere.
static std::optional<Color> lightBetween(Color dark, Color bright) {
    Color light = 0;
    for (const int shift : {0, 8, 16}) {
        const Color from = dark >> shift & 255, to = bright >> shift & 255;
        if (to < from) return {};
        light |= (to - from) << shift;
    }
    return light;
}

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
    change(m_format.width, float(ownLength(width, scaleX())));
}

void TextField::height(double height) {
    change(m_format.height, float(ownLength(height, scaleY())));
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

void TextField::drawFor(double scale) {
    constexpr double least = 0.1, greatest = 4;
    constexpr double steps = 1024;  // so fine that it cannot be seen, and yet equal sizes are found equal
    if (!(scale >= least)) return;
    scale = std::round(std::min(scale, greatest) * steps) / steps;
    if (std::exchange(m_scale, scale) != scale) repaint();
}

void TextField::paint(std::vector<Patch>& patches) const {
    m_sheetsUsed = 0;
    if (layout().size() <= 0) return;
    const double density = m_scale * (stage() ? stage()->density() : 1);
    const float size = float(m_layout.size() * density);
    const float outline = m_outline ? float(m_outline->width * density) : 0;
    const GlyphLook letters{size}, outlined{size, outline};
    if (m_glow) {
        const GlyphLook soft{size, outline, float(m_glow->radius * density)};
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

// The outline lies under the letters too, and would darken them as soon as the text fades. So bright letters don't
// cover it: they add the light that it lacks.
TextField::Brush TextField::brushFor(Color letter) const {
    const auto light = m_outline && m_outline->alpha == 1 ? lightBetween(m_outline->color, letter) : std::nullopt;
    return light ? Brush{Ink(*light), Blend::add} : Brush{Ink(letter)};
}

// Adds the letters in one look; without an ink, they have their own. Pens stand on pixels, so that letters are sharp.
void TextField::paint(std::vector<Patch>& patches, const GlyphLook& look, Point shift, std::optional<Ink> ink) const {
    const float size = m_layout.size();
    const float density = look.size / size, pixel = size / look.size;
    const float right = float(shift.x), down = float(shift.y);
    int style = -1;
    GlyphSheet* sheet = nullptr;
    Brush brush;
    for (const TextGlyph& glyph : m_shaped.glyphs()) {
        if (glyph.blank) continue;
        if (glyph.style != style) {
            style = glyph.style;
            sheet = &this->sheet(glyph.style, look);
            brush = ink ? Brush{*ink} : brushFor(m_shaped.styles()[glyph.style].color);
        }
        const GlyphSheet::Pen pen = sheet->snapped((glyph.x + right) * density);
        const Patch& picture = sheet->picture(glyph.glyph, pen.step);
        if (picture.left == picture.right) continue;
        const float x = float(pen.pixel) * pixel;
        const float y = float(GlyphSheet::nearest((glyph.y + down) * density)) * pixel;
        Patch& patch = patches.emplace_back(picture);
        patch.left = x + picture.left * size;
        patch.right = x + picture.right * size;
        patch.top = y + picture.top * size;
        patch.bottom = y + picture.bottom * size;
        patch.ink = brush.ink;
        patch.blend = brush.blend;
    }
}

GlyphSheet& TextField::sheet(std::size_t style, const GlyphLook& look) const {
    const std::shared_ptr<GlyphSheet>& sheet = m_shaped.styles()[style].font->sheet(look);
    if (m_sheetsUsed == m_sheets.size()) m_sheets.emplace_back();
    std::shared_ptr<GlyphSheet>& held = m_sheets[m_sheetsUsed++];
    if (held != sheet) held = sheet;  // mostly it is the one of the time before
    return *sheet;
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
