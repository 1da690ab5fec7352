/*
 * Packs pictures of glyphs into pages, in rows from left to right and then downwards. add() puts a
 * picture at the running position and gets new pages from keep(), which counts their bytes and
 * starts a new generation once the limit is reached.
 */
#include "display/text/GlyphAtlas.h"

#include <algorithm>

namespace marovell {

static constexpr int pageSize = TileGrid::inner;  // so that no letter has to be cut
static constexpr std::size_t mostBytes = 16 << 20;

static Pixels picture(const GlyphBitmap& bitmap) {
    Pixels pixels(bitmap.width + 2, bitmap.height + 2);
    const std::uint8_t* coverage = bitmap.coverage.data();
    for (int y = 0; y < bitmap.height; ++y) {
        for (int x = 0; x < bitmap.width; ++x) std::fill_n(pixels.at(x + 1, y + 1), 4, *coverage++);
    }
    return pixels;
}

GlyphAtlas::Place GlyphAtlas::add(const GlyphBitmap& bitmap) {
    Pixels pixels = picture(bitmap);
    if (pixels.width > pageSize || pixels.height > pageSize) {
        const Rect whole{0, 0, double(pixels.width), double(pixels.height)};
        return {keep(std::move(pixels)), whole};
    }
    // The row has to be closed first, as only the new m_y tells whether the page still has room.
    if (m_x + pixels.width > pageSize) {
        m_x = 0;
        m_y += m_rowHeight;
        m_rowHeight = 0;
    }
    if (!m_page || m_y + pixels.height > pageSize) {
        m_page = keep(Pixels(pageSize, pageSize));
        m_x = m_y = m_rowHeight = 0;
    }
    m_page->write(m_x, m_y, pixels);
    const Rect place{double(m_x), double(m_y), double(pixels.width), double(pixels.height)};
    m_x += pixels.width;
    m_rowHeight = std::max(m_rowHeight, pixels.height);
    return {m_page, place};
}

std::shared_ptr<Page> GlyphAtlas::keep(Pixels pixels) {
    if (m_bytes >= mostBytes) {
        m_bytes = 0;
        // Otherwise, after an oversized picture has started a generation, smaller ones would still
        // go to a page of the old one.
        m_page = nullptr;
        ++m_generation;
    }
    m_bytes += pixels.bytes.size();
    return std::make_shared<Page>(std::move(pixels));
}

}  // namespace marovell
