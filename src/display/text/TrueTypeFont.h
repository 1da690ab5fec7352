#pragma once

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb.h>

#include <memory>
#include <set>
#include <string>

#include "display/text/Font.h"
#include "display/text/GlyphAtlas.h"
#include "platform/storage/FileBytes.h"

namespace marovell {

// A typeface out of a TrueType file. HarfBuzz sets its letters, FreeType draws them.
class TrueTypeFont : public Font {
public:
    using Library = std::shared_ptr<FT_LibraryRec_>;
    static Library makeLibrary();

    // Raises an error when the file is no font.
    TrueTypeFont(Library library, std::shared_ptr<GlyphAtlas> atlas, FileBytes file);

    std::vector<Shaped> shape(std::u32string_view run) override;

    const std::shared_ptr<GlyphSheet>& sheet(const GlyphLook& look) override;

    // Draws a glyph whose pen stands `shift` pixels to the right of a whole pixel.
    GlyphBitmap draw(std::uint32_t glyph, const GlyphLook& look, float shift);

private:
    class Sheet;

    Letter findLetter(char32_t code) override;
    long capitalHeight();  // as plain ones are drawn in the size that is set
    float findKerning(char32_t left, char32_t right) override;

    template <auto release>
    struct Release {
        template <class T>
        void operator()(T* object) const {
            release(object);
        }
    };

    Library m_library;
    std::shared_ptr<GlyphAtlas> m_atlas;
    FileBytes m_file;
    std::unique_ptr<FT_FaceRec_, Release<FT_Done_Face>> m_face;
    std::unique_ptr<hb_font_t, Release<hb_font_destroy>> m_shaper;
    std::unique_ptr<hb_buffer_t, Release<hb_buffer_destroy>> m_buffer{hb_buffer_create()};
    float m_unit = 0;  // ems in a unit of the font's own grid
    std::set<std::uint32_t> m_accentedCapitals;
    std::vector<std::pair<GlyphLook, std::shared_ptr<GlyphSheet>>> m_sheets;
    unsigned m_generation = 0;  // of the atlas, when the sheets were begun
};

}  // namespace marovell
