/*
 * Holds a picture either as plain pixels, which can be added to, or as tiles with smaller levels,
 * and reads single tiles from whichever it has.
 */
#include "display/drawing/Page.h"

#include <algorithm>
#include <stdexcept>

namespace marovell {

Page::Page(Pixels pixels) : m_grid{pixels.width, pixels.height}, m_pixels(std::move(pixels)) {}

Page::Page(TiledPicture tiles) : m_grid(tiles.grid()), m_tiles(std::move(tiles)) {}

void Page::density(double density) {
    m_density = density;
    if (m_tiles || density < 2) return;
    m_tiles = TiledPicture::read(
        FileBytes(TiledPicture::write(m_pixels, TileGrid::levelsForWindows, TiledPicture::Effort::quick)));
    // If the tiles can't be read back, the page goes on with its pixels.
    if (!m_tiles) return;
    m_pixels = Pixels();
    m_grid = m_tiles->grid();
    m_stays.resize(m_grid.count());
}

void Page::write(int x, int y, const Pixels& pixels) {
    // Subtracting avoids the overflow that x + width could have. On a page 256 wide, 6 pixels fit
    // at x = 250, and 7 throw.
    if (x < 0 || y < 0 || pixels.width > m_pixels.width - x || pixels.height > m_pixels.height - y) {
        throw std::out_of_range("a page was written outside of its pixels");
    }
    if (pixels.area() == 0) return;
    for (int row = 0; row < pixels.height; ++row) {
        std::copy_n(pixels.at(0, row), 4 * pixels.width, m_pixels.at(x, y + row));
    }
    for (Stay& stay : m_stays) stay.isOutdated = true;
}

void Page::read(int level, int column, int row, Pixels& tile) const {
    if (m_tiles) return m_tiles->unpack(m_grid.number(level, column, row), tile);
    TileGrid::copy(m_pixels, column, row, tile);
}

}  // namespace marovell
