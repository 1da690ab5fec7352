#pragma once

#include <cstddef>

namespace marovell {

struct Pixels;

// How a picture falls into square tiles. It can have levels: each is the one before at half its width and height. The
// tiles are numbered in rows, level after level.
struct TileGrid {
    static constexpr int inner = 126;       // the side of a tile, in pixels
    static constexpr int side = inner + 2;  // with a rim of its neighbours' pixels, so that no seam is seen
    static constexpr int mostLevels = 4;

    static int tilesIn(int length, int level) { return (length + (inner << level) - 1) / (inner << level); }
    int columns(int level) const { return tilesIn(width, level); }
    int rows(int level) const { return tilesIn(height, level); }
    std::size_t number(int level, int column, int row) const;
    std::size_t count() const { return number(levels, 0, 0); }

    // Fills a tile, with its rim, from the pixels of its level. Beyond their edges the last ones are repeated.
    static void copy(const Pixels& level, int column, int row, Pixels& tile);

    int width = 0, height = 0;
    int levels = 1;
};

}  // namespace marovell
