#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "display/drawing/TiledPicture.h"

namespace marovell {

// A picture of which nodes show parts, as a Texture says: an atlas, a photo, a page of glyphs. It stays in main memory;
// the graphics memory gets only those of its tiles that are drawn.
class Page {
public:
    explicit Page(Pixels pixels);
    explicit Page(TiledPicture tiles);

    int width() const { return m_grid.width; }
    int height() const { return m_grid.height; }
    std::size_t bytes() const { return m_tiles ? m_tiles->bytes() : m_pixels.bytes.size(); }

    // Its pixels to a stage unit. A page that is finer than the window is drawn from a smaller level. One of pixels
    // gets its levels now, and can no longer be written.
    void density(double density);

    // Its pictures are also shown very small, and it has levels for that.
    bool shrinks() const { return m_grid.levels > TileGrid::levelsForWindows; }

    // Adds to a page that was made of pixels, where nothing shows it yet.
    void write(int x, int y, const Pixels& pixels);

private:
    friend class TileCache;

    // Where a tile was last brought. It is still there as long as that slot has the same ticket.
    struct Stay {
        std::uint64_t ticket = 0;
        std::uint32_t slot = 0;
        bool isOutdated = false;
    };

    bool isEmpty(std::size_t number) const { return m_tiles && m_tiles->isEmpty(number); }
    void read(int level, int column, int row, Pixels& tile) const;

    TileGrid m_grid;
    Pixels m_pixels;
    std::optional<TiledPicture> m_tiles;  // in place of them
    double m_density = 1;
    mutable std::vector<Stay> m_stays{m_grid.count()};
};

}  // namespace marovell
