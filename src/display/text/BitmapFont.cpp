/*
 * Turns an XML description of letters painted on a texture into a font measured in ems. The
 * constructor does all the parsing: it fills the tables of advances and kerning and gives the
 * sheet the rectangles. Later lookups only read these tables, and the sheet paints a patch when
 * its glyph is first asked for.
 */
#include "display/text/BitmapFont.h"

#include <cmath>
#include <pugixml.hpp>
#include <stdexcept>

namespace marovell {

class BitmapFont::Sheet : public GlyphSheet {
public:
    // With no step bits, a pixel has a single step, so one patch of a glyph serves all pens.
    explicit Sheet(TexturePtr texture) : GlyphSheet(0), m_texture(std::move(texture)) {}

    void add(std::uint32_t glyph, const Rect& source, const Rect& place) { m_glyphs[glyph] = {source, place}; }

private:
    struct Glyph {
        Rect source, place;
    };

    Patch draw(std::uint32_t glyph, int) override {
        std::vector<Patch> patches;
        const auto found = m_glyphs.find(glyph);
        if (found != m_glyphs.end() && m_texture) m_texture->paint(patches, found->second.source, found->second.place);
        return patches.empty() ? Patch(Rect(), Ink()) : patches.front();
    }

    TexturePtr m_texture;
    std::map<std::uint32_t, Glyph> m_glyphs;
};

BitmapFont::BitmapFont(const std::string& description, TexturePtr texture) {
    pugi::xml_document document;
    document.load_string(description.c_str());
    const pugi::xml_node font = document.child("font");
    const pugi::xml_node common = font.child("common");
    m_size = std::abs(font.child("info").attribute("size").as_float());  // negative when it counts without leading
    // pugixml answers 0 for missing nodes and attributes, so text of another kind ends here,
    // before anything is divided by the size.
    if (m_size == 0) throw std::runtime_error("not a description of a bitmap font");

    m_ascent = common.attribute("base").as_float() / m_size;
    m_lineHeight = common.attribute("lineHeight").as_float() / m_size;
    m_descent = m_lineHeight - m_ascent;

    const auto sheet = std::make_shared<Sheet>(std::move(texture));
    m_sheet = sheet;
    for (const pugi::xml_node letter : font.child("chars").children("char")) {
        const auto number = [&](const char* name) { return letter.attribute(name).as_double(); };
        const char32_t code = letter.attribute("id").as_uint();
        const double width = number("width"), height = number("height");
        m_letters[code] = {code, float(number("xadvance")) / m_size};
        // The source stays in texture units; the place is in ems from the base line, y downwards:
        // size 32, base 26 and yoffset 6 put the top at 6/32 - 26/32 = -0.625.
        sheet->add(
            code, {number("x"), number("y"), width, height},
            {number("xoffset") / m_size, number("yoffset") / m_size - m_ascent, width / m_size, height / m_size});
    }
    for (const pugi::xml_node pair : font.child("kernings").children("kerning")) {
        m_kerning[{pair.attribute("first").as_uint(), pair.attribute("second").as_uint()}] =
            pair.attribute("amount").as_float() / m_size;
    }
}

const std::shared_ptr<GlyphSheet>& BitmapFont::sheet(const GlyphLook&) {
    return m_sheet;
}

// A missing letter must not get a negative advance: Font::letter takes that as not looked up yet
// and would search again each time.
Font::Letter BitmapFont::findLetter(char32_t code) {
    constexpr float usualBlank = 0.25F;  // fonts of digits often have none of their own
    const auto found = m_letters.find(code);
    return found != m_letters.end() ? found->second : Letter{0, code == ' ' ? usualBlank : 0};
}

float BitmapFont::findKerning(char32_t left, char32_t right) {
    const auto found = m_kerning.find({left, right});
    return found != m_kerning.end() ? found->second : 0;
}

}  // namespace marovell
