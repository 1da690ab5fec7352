#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "display/drawing/TileGrid.h"
#include "platform/reader/Pixels.h"
#include "platform/storage/FileBytes.h"

namespace marovell {

// A picture as a .tex file has it: in tiles that are compressed one by one. It stays so, at about a tenth of its size,
// and a tile is unpacked in some microseconds when it is to be seen.
//
// The file holds "MTEX"; then width, height, levels and the size of each tile, as numbers of 32 bits with the low byte
// first; then the tiles in LZ4. A tile in which nothing can be seen has the size 0.
class TiledPicture {
public:
    enum class Effort { quick, thorough };
    static std::string write(const Pixels& pixels, int levels, Effort effort = Effort::thorough);
    static std::optional<TiledPicture> read(FileBytes file);  // nothing when it is no such file

    const TileGrid& grid() const { return m_grid; }
    std::size_t bytes() const { return std::string_view(m_file).size(); }

    bool isEmpty(std::size_t number) const { return m_starts[number] == m_starts[number + 1]; }
    void unpack(std::size_t number, Pixels& tile) const;  // a damaged one is transparent

private:
    TiledPicture(TileGrid grid, FileBytes file) : m_grid(grid), m_file(std::move(file)) {}

    TileGrid m_grid;
    FileBytes m_file;
    std::vector<std::size_t> m_starts;  // of the tiles in the file, and the end of the last
};

}  // namespace marovell
