#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "display/drawing/Patch.h"
#include "display/drawing/TileGrid.h"
#include "platform/reader/Pixels.h"

namespace marovell {

// The one texture that everything is drawn from. Its slots hold the tiles that were needed lately, of whichever page,
// so that no change of page costs a draw call and what isn't shown takes no graphics memory.
//
// A slot that was given out keeps its tile until the next generation. Whoever holds patches of an earlier one must cut
// them anew before they are drawn.
class TileCache {
public:
    TileCache();

    void density(double pixels);  // of the window, to one stage unit

    // Turns the patches from `first` on into pieces that show the cache, a tile each, and leaves out the empty ones.
    // `scale` leads from their space to the stage; the answer tells whether it made a difference.
    bool cut(std::vector<Patch>& patches, std::size_t first, float scale);
    std::uint64_t generation() const { return m_generation; }

    // When pieces had to be left out, the next generation has room for them: it lets go of all tiles but those of the
    // patches that are shown, and is larger if these are many.
    bool hasOverflowed() const { return m_hasOverflowed; }
    void makeRoom(std::span<const Patch> shown);

    void bind() const;
    int width() const { return columns * TileGrid::side; }
    int height() const { return int(m_slots.size()) / columns * TileGrid::side; }

private:
    static constexpr int columns = 32;

    struct Slot {
        std::uint64_t ticket = 0;      // of the tile in it
        std::uint64_t generation = 0;  // in which it was last given out
    };
    struct Shift {  // from a place on a page's level to that in the cache
        int x, y;
    };

    void resize(int rows);
    void nextGeneration();
    int levelFor(const Patch& patch, float scale) const;
    void split(const Patch& patch, int level, std::vector<Patch>& pieces);
    std::optional<Shift> find(const Page& page, int level, int column, int row);
    std::optional<std::uint32_t> freeSlot();
    void upload(std::uint32_t slot) const;

    unsigned m_texture = 0;
    std::vector<Slot> m_slots;  // the first one is white, for plain colours
    std::uint64_t m_generation = 0;
    std::uint32_t m_next = 0;  // no slot before this one is free in this generation
    int m_mostRows = 0;
    double m_density = 1;
    bool m_isTight = false;  // it can't grow any more, and takes coarser tiles
    bool m_hasOverflowed = false;
    Pixels m_tile{TileGrid::side, TileGrid::side};  // on its way
    std::vector<Patch> m_uncut;
};

}  // namespace marovell
