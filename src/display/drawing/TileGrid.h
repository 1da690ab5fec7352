#pragma once

#include <array>
#include <cstddef>

namespace marovell {

struct Pixels;

// How a picture falls into square tiles. It can have levels, which show it smaller and smaller. The tiles are numbered
// in rows, level after level.
struct TileGrid {
    static constexpr int inner = 126;       // the side of a tile, in pixels
    static constexpr int side = inner + 2;  // with a rim of its neighbours' pixels, so that no seam is seen
    static constexpr std::array eighths{8, 6, 4, 2, 1};  // of the picture's width and height, by level
    static constexpr int levelsForWindows = 3, mostLevels = eighths.size();

    static int lengthAt(int level, int length) { return (length * eighths[std::size_t(level)] + 7) / 8; }
    int columns(int level) const { return (lengthAt(level, width) + inner - 1) / inner; }
    int rows(int level) const { return (lengthAt(level, height) + inner - 1) / inner; }
    std::size_t number(int level, int column, int row) const;
    std::size_t before(int level) const;  // how many tiles the finer levels have
    std::size_t count() const { return before(levels); }

    // Fills a tile, with its rim, from the pixels of its level. Beyond their edges the last ones are repeated.
    static void copy(const Pixels& level, int column, int row, Pixels& tile);

    int width = 0, height = 0;
    int levels = 1;
};

}  // namespace marovell
