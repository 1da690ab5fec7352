#pragma once

#include <memory>

#include "display/Geometry.h"
#include "display/drawing/Page.h"
#include "display/text/GlyphBitmap.h"

namespace marovell {

// Pages that fill with the pictures of glyphs as texts need them. When many are full, it begins anew: fonts forget
// their pictures, and the old pages go with the last text that shows them.
class GlyphAtlas {
public:
    struct Place {
        std::shared_ptr<Page> page;
        Rect pixels;  // with a transparent pixel around the glyph, for its edge
    };
    Place add(const GlyphBitmap& bitmap);

    // Changes when it begins anew.
    unsigned generation() const { return m_generation; }

private:
    std::shared_ptr<Page> keep(Pixels pixels);

    std::shared_ptr<Page> m_page;
    std::size_t m_bytes = 0;                // of the pages of this generation
    int m_x = 0, m_y = 0, m_rowHeight = 0;  // where the next picture goes
    unsigned m_generation = 0;
};

}  // namespace marovell
