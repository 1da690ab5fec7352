/*
 * Sets runs of letters with HarfBuzz and draws glyphs with FreeType, both reading the same font
 * bytes in memory. Measures leave here in ems, while drawing works in pixels at the size of a
 * look. A sheet has the font draw a glyph, puts the bitmap on the shared atlas and hands back its
 * place there with its box in ems. Looking up a letter also notes accented capitals, and drawing
 * consults that set, so a letter has to be looked up before its glyph is drawn for its height to
 * be corrected.
 */
#include "display/text/TrueTypeFont.h"

#include FT_GLYPH_H
#include FT_STROKER_H

#include <algorithm>
#include <span>
#include <stdexcept>

namespace marovell {
namespace {

constexpr float fixed = 64;  // FreeType counts in 64ths of a pixel

// Light hinting sets stems on whole rows and leaves all widths alone.
constexpr FT_Int32 glyphLoading = FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT;

using Contour = std::span<FT_Vector>;

// The spans point into the outline itself, so writing through them changes the letter. FreeType
// stores the index of a contour's last point: ends of 3 and 7 give the points 0 to 3 and 4 to 7.
std::vector<Contour> contoursOf(const FT_Outline& letter) {
    std::vector<Contour> contours;
    for (int i = 0, first = 0; i < letter.n_contours; first = letter.contours[i++] + 1) {
        contours.emplace_back(letter.points + first, letter.points + letter.contours[i] + 1);
    }
    return contours;
}

// Compares only the boxes around the points, strictly on all four sides. A contour therefore never
// surrounds itself, and callers may test it against the whole list.
bool surrounds(const Contour& outer, const Contour& inner) {
    const auto isWider = [&](auto axis) {
        const auto [from, to] = std::ranges::minmax(outer, {}, axis);
        const auto [innerFrom, innerTo] = std::ranges::minmax(inner, {}, axis);
        return from.*axis < innerFrom.*axis && to.*axis > innerTo.*axis;
    };
    return isWider(&FT_Vector::x) && isWider(&FT_Vector::y);
}

// Above 0 when the contour runs against the clock.
double turnOf(const Contour& contour) {
    // Sums up twice the signed area. Starting from the last point closes the contour: the square
    // (0,0), (2,0), (2,2), (0,2) gives 8.
    double area = 0;
    FT_Vector before = contour.back();
    for (const FT_Vector& point : contour) {
        area += double(before.x) * double(point.y) - double(point.x) * double(before.y);
        before = point;
    }
    return area;
}

// The stroker takes what runs against the rest of a letter for a hole. So do some accents, which would lose their
// outline: turns round what lies in nothing else.
void turnAccentsRound(FT_Outline& letter) {
    const std::vector<Contour> contours = contoursOf(letter);
    double common = 0;
    // Weighted by area, so that the body of a letter outweighs a small accent.
    for (const Contour& contour : contours) common += turnOf(contour);
    for (const Contour& contour : contours) {
        const bool isHole =
            std::ranges::any_of(contours, [&](const Contour& other) { return surrounds(other, contour); });
        if (isHole || turnOf(contour) * common >= 0) continue;
        std::ranges::reverse(contour);
        // The tags tell points on the curve from control points, so they have to be reversed
        // together with their points.
        std::reverse(&letter.tags[&contour.front() - letter.points], &letter.tags[&contour.back() - letter.points] + 1);
    }
}

// Replaces a glyph's shape by one that reaches further out on all sides.
void grow(FT_Library library, FT_Glyph& glyph, float by) {
    FT_Stroker stroker = nullptr;
    if (FT_Stroker_New(library, &stroker) != 0) return;
    FT_Stroker_Set(stroker, std::lround(by * fixed), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    // Asks for the outer border and lets FreeType release the former glyph, which `glyph` then no
    // longer points to.
    FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
    FT_Stroker_Done(stroker);
}

// Some typefaces press capitals with accents into the height of plain ones. Gives such a letter its height back, and
// lifts the accent.
void straighten(FT_Outline& letter, FT_Pos height) {
    const auto isAccent = [&](const Contour& contour) {
        return std::ranges::min(contour, {}, &FT_Vector::y).y > height * 3 / 4;
    };
    const std::vector<Contour> contours = contoursOf(letter);
    // Starting at 1 keeps the division below from dividing by zero. It also makes a height of 0,
    // from a failed capitalHeight(), end at the next test.
    FT_Pos top = 1;  // without the accent
    for (const Contour& contour : contours) {
        if (!isAccent(contour)) top = std::max(top, std::ranges::max(contour, {}, &FT_Vector::y).y);
    }
    if (top >= height) return;
    for (const Contour& contour : contours) {
        const bool isLifted = isAccent(contour);
        for (FT_Vector& point : contour) {
            if (isLifted) {
                point.y += height - top;
            } else if (point.y > 0) {
                // With a height of 640 and a top of 512, a point at 256 moves to 320 and an accent
                // rises by 128. Points on or below the baseline stay, so a cedilla keeps its
                // depth.
                point.y = point.y * height / top;
            }
        }
    }
}

GlyphBitmap copy(const FT_BitmapGlyph drawn) {
    const FT_Bitmap& from = drawn->bitmap;
    GlyphBitmap bitmap{drawn->left, drawn->top, static_cast<int>(from.width), static_cast<int>(from.rows), {}};
    bitmap.coverage.reserve(static_cast<std::size_t>(from.width) * from.rows);
    for (unsigned row = 0; row < from.rows; ++row) {
        // The pitch is the distance between rows in bytes and may exceed the width, so rows are
        // copied one by one without their padding.
        const std::uint8_t* line = from.buffer + static_cast<std::ptrdiff_t>(row) * from.pitch;
        bitmap.coverage.insert(bitmap.coverage.end(), line, line + from.width);
    }
    return bitmap;
}

}  // namespace

// The glyphs as they are drawn in one look, on the common atlas.
class TrueTypeFont::Sheet : public GlyphSheet {
public:
    Sheet(TrueTypeFont& font, const GlyphLook& look) : GlyphSheet(look.size < 40 ? 2 : 0), m_look(look), m_font(font) {}

private:
    Patch draw(std::uint32_t glyph, int step) override {
        // With 2 step bits, step 3 draws the glyph 0.75 pixels to the right.
        const GlyphBitmap bitmap = m_font.draw(glyph, m_look, float(step) / float(1 << m_stepBits));
        // A space has no pixels and takes no room on the atlas.
        if (bitmap.width == 0) return {Rect(), Ink()};
        const auto [page, pixels] = m_font.m_atlas->add(bitmap);
        if (m_pages.empty() || m_pages.back() != page) m_pages.push_back(page);
        const double em = m_look.size;
        // The box starts one pixel left of and above the bitmap, and y runs downwards: size 20,
        // left 3 and top 15 give 0.1 and -0.8.
        return {*page, pixels, {(bitmap.left - 1) / em, -(bitmap.top + 1) / em, pixels.width / em, pixels.height / em}};
    }

    const GlyphLook m_look;
    // Drawing goes through this reference, so the font must still exist whenever a sheet draws.
    TrueTypeFont& m_font;
    std::vector<std::shared_ptr<Page>> m_pages;
};

TrueTypeFont::Library TrueTypeFont::makeLibrary() {
    FT_Library library = nullptr;
    if (FT_Init_FreeType(&library) != 0) throw std::runtime_error("FreeType does not start");
    return {library, [](FT_Library done) { FT_Done_FreeType(done); }};
}

TrueTypeFont::TrueTypeFont(Library library, std::shared_ptr<GlyphAtlas> atlas, FileBytes file)
    : m_library(std::move(library)), m_atlas(std::move(atlas)), m_file(std::move(file)) {
    FT_Face face = nullptr;
    // Looks at the member, since `file` has been moved from. Neither library copies the bytes, so
    // m_file has to outlive m_face and m_shaper; their order in the class sees to that.
    const std::string_view bytes = m_file;
    const auto size = static_cast<unsigned>(bytes.size());
    if (FT_New_Memory_Face(m_library.get(), reinterpret_cast<const FT_Byte*>(bytes.data()), size, 0, &face) != 0) {
        throw std::runtime_error("not a font file");
    }
    m_face.reset(face);

    hb_blob_t* blob = hb_blob_create(bytes.data(), size, HB_MEMORY_MODE_READONLY, nullptr, nullptr);
    hb_face_t* shaperFace = hb_face_create(blob, 0);
    m_shaper.reset(hb_font_create(shaperFace));
    m_unit = 1.0F / static_cast<float>(hb_face_get_upem(shaperFace));
    // The shaper holds its own reference to the face, and the face one to the blob, so the local
    // ones can go.
    hb_face_destroy(shaperFace);
    hb_blob_destroy(blob);

    hb_font_extents_t line{};
    hb_font_get_h_extents(m_shaper.get(), &line);
    m_ascent = static_cast<float>(line.ascender) * m_unit;
    // Descenders are negative in the font. With 1000 units to the em, 900, -300 and a gap of 100
    // give 0.9, 0.3 and a line height of 1.3.
    m_descent = static_cast<float>(-line.descender) * m_unit;
    m_lineHeight = m_ascent + m_descent + static_cast<float>(line.line_gap) * m_unit;
}

Font::Letter TrueTypeFont::findLetter(char32_t code) {
    hb_codepoint_t glyph = 0;
    hb_font_get_nominal_glyph(m_shaper.get(), code, &glyph);
    const auto kind = hb_unicode_general_category(hb_unicode_funcs_get_default(), code);
    const bool isLatin = code >= 0xC0 && code < 0x250;
    // Glyph 0 stands for letters the font lacks and must not count as a capital.
    if (glyph != 0 && isLatin && kind == HB_UNICODE_GENERAL_CATEGORY_UPPERCASE_LETTER) m_accentedCapitals.insert(glyph);
    return {glyph, static_cast<float>(hb_font_get_glyph_h_advance(m_shaper.get(), glyph)) * m_unit};
}

float TrueTypeFont::findKerning(char32_t left, char32_t right) {
    const char32_t pair[] = {left, right};
    float width = 0;
    for (const Shaped& glyph : shape({pair, 2})) width += glyph.advance;
    // What shaping the pair changes: two advances of 0.7 that come to 1.3 together give -0.1.
    return width - letter(left).advance - letter(right).advance;
}

std::vector<Font::Shaped> TrueTypeFont::shape(std::u32string_view run) {
    hb_buffer_t* buffer = m_buffer.get();
    hb_buffer_clear_contents(buffer);
    hb_buffer_add_utf32(buffer, reinterpret_cast<const std::uint32_t*>(run.data()), static_cast<int>(run.size()), 0,
                        static_cast<int>(run.size()));
    hb_buffer_guess_segment_properties(buffer);
    // Has to follow the guess, which would otherwise set the direction by the script.
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);

    // Each letter keeps a glyph of its own, so that letters add up and a caret finds its place.
    static const hb_feature_t apart[] = {{HB_TAG('l', 'i', 'g', 'a'), 0, 0, HB_FEATURE_GLOBAL_END},
                                         {HB_TAG('c', 'l', 'i', 'g'), 0, 0, HB_FEATURE_GLOBAL_END}};
    hb_shape(m_shaper.get(), buffer, apart, 2);

    unsigned count = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, nullptr);
    std::vector<Shaped> shaped(count);
    for (unsigned i = 0; i < count; ++i) {
        // After shaping, `codepoint` holds a glyph index, and the cluster is the letter's index in
        // the run. HarfBuzz counts y upwards, hence the minus.
        shaped[i] = {infos[i].codepoint, infos[i].cluster, static_cast<float>(positions[i].x_advance) * m_unit,
                     static_cast<float>(positions[i].x_offset) * m_unit,
                     static_cast<float>(-positions[i].y_offset) * m_unit};
    }
    return shaped;
}

// The reference points into m_sheets and holds only until a later call adds or clears sheets;
// whoever needs the sheet longer copies the pointer.
const std::shared_ptr<GlyphSheet>& TrueTypeFont::sheet(const GlyphLook& look) {
    if (m_generation != m_atlas->generation()) m_sheets.clear();
    m_generation = m_atlas->generation();
    for (const auto& [known, sheet] : m_sheets) {
        if (known == look) return sheet;
    }
    return m_sheets.emplace_back(look, std::make_shared<Sheet>(*this, look)).second;
}

// Loads its letter into the face's only glyph slot, replacing what was there. The result is in
// 64ths of a pixel, or 0 when loading fails.
long TrueTypeFont::capitalHeight() {
    FT_BBox room{};
    if (FT_Load_Char(m_face.get(), 'E', glyphLoading) == 0) FT_Outline_Get_CBox(&m_face->glyph->outline, &room);
    return room.yMax;
}

GlyphBitmap TrueTypeFont::draw(std::uint32_t glyph, const GlyphLook& look, float shift) {
    // At 72 dots per inch a point is a pixel, so look.size is the em in pixels. Everything loaded
    // below depends on this size.
    FT_Set_Char_Size(m_face.get(), 0, std::lround(look.size * fixed), 72, 72);
    const bool isAccentedCapital = m_accentedCapitals.contains(glyph);
    // Must come before the glyph is loaded, because it uses the same slot.
    const FT_Pos height = isAccentedCapital ? capitalHeight() : 0;
    if (FT_Load_Glyph(m_face.get(), glyph, glyphLoading) != 0) return {};
    // Both corrections change the outline in the slot, so they must precede FT_Get_Glyph, which
    // copies it.
    if (isAccentedCapital) straighten(m_face->glyph->outline, height);
    if (look.outline > 0) turnAccentsRound(m_face->glyph->outline);
    FT_Glyph drawn = nullptr;
    if (FT_Get_Glyph(m_face->glyph, &drawn) != 0) return {};
    if (look.outline > 0) grow(m_library.get(), drawn, look.outline);
    FT_Vector origin{std::lround(shift * fixed), 0};
    GlyphBitmap bitmap;
    // On success `drawn` becomes the bitmap glyph and the outline is released; on failure it
    // remains the outline. Either way one glyph is left to release below.
    if (FT_Glyph_To_Bitmap(&drawn, FT_RENDER_MODE_NORMAL, &origin, true) == 0) {
        bitmap = copy(reinterpret_cast<FT_BitmapGlyph>(drawn));
    }
    FT_Done_Glyph(drawn);
    if (look.blur > 0 && bitmap.width > 0) bitmap.blur(look.blur);
    return bitmap;
}

}  // namespace marovell
