/*
 * Numbers a page's tiles through all levels, each level row by row after the finer ones, and
 * copies single tiles with a border of neighbouring pixels.
 */
#include "display/drawing/TileGrid.h"

#include <algorithm>
#include <cstring>

#include "platform/reader/Pixels.h"

namespace marovell {

std::size_t TileGrid::before(int level) const {
    int tiles = 0;
    for (int finer = 0; finer < level; ++finer) tiles += columns(finer) * rows(finer);
    return std::size_t(tiles);
}

std::size_t TileGrid::number(int level, int column, int row) const {
    return before(level) + std::size_t(row * columns(level) + column);
}

void TileGrid::copy(const Pixels& level, int column, int row, Pixels& tile) {
    const int left = column * inner - 1, top = row * inner - 1;
    // In the first column the border lies outside the level, so copying starts at 1. What is
    // missing repeats the nearest pixel, which keeps smoothing from mixing in another slot.
    const int from = std::max(-left, 0), to = std::min(level.width - left, side);
    for (int y = 0; y < side; ++y) {
        const int line = std::clamp(top + y, 0, level.height - 1);
        std::memcpy(tile.at(from, y), level.at(left + from, line), 4 * std::size_t(to - from));
        if (from > 0) std::memcpy(tile.at(0, y), tile.at(1, y), 4);
        for (int x = to; x < side; ++x) std::memcpy(tile.at(x, y), tile.at(to - 1, y), 4);
    }
}

}  // namespace marovell
