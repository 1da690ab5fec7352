/*
 * Turns patches of pages into patches of one texture, bringing the tiles they need there on the
 * way. For each patch `cut` chooses a level and splits it along the tiles; `find` then looks up
 * each tile or uploads it to a free slot. A slot used in this generation isn't given to another
 * tile, so pieces already cut stay right. When no slot is left, pieces are dropped and the
 * overflow is remembered until `makeRoom` or another new generation.
 */
#include "display/drawing/TileCache.h"

#include <GLES2/gl2.h>

#include <algorithm>

#include "display/drawing/Page.h"

namespace marovell {
namespace {

// In the steps in which patches count.
constexpr int tileSteps = TileGrid::inner * Patch::steps, slotSteps = TileGrid::side * Patch::steps;

// Enough for a screen with its popups, in a window of so many pixels to a stage unit. A row takes 2 MB.
int rowsFor(double density) {
    return density <= 1 ? 16 : density <= 1.5 ? 28 : 40;
}

// No two are alike, not even of different caches.
std::uint64_t newTicket() {
    // Starts at 1, so that 0 can stand for no tile and no generation.
    static std::uint64_t last = 0;
    return ++last;
}

// What lies in one column or row of tiles, of all that a patch takes from its page in that direction.
struct Stretch {
    // If a tile were 1000 steps long, a patch from 500 to 2500 would get 1000 to 2000 in tile 1,
    // from part 0.25 to 0.75. The outer ends are exactly 0 and 1, which also avoids dividing by
    // zero when `from` equals `to`.
    Stretch(int from, int to, int tile)
        : begin(std::max(from, tile * tileSteps)),
          end(std::min(to, (tile + 1) * tileSteps)),
          first(begin == from ? 0 : float(begin - from) / float(to - from)),
          last(end == to ? 1 : float(end - from) / float(to - from)) {}

    int begin, end;
    float first, last;  // the same as parts of the whole
};

// Neighbours get the very same numbers for the edge between them.
Patch pieceOf(const Patch& patch, const Stretch& across, const Stretch& down) {
    // Written this way, part 1 gives exactly `to`; adding a share of the difference to `from`
    // could miss it by rounding.
    const auto between = [](float from, float to, float part) { return from * (1 - part) + to * part; };
    Patch piece = patch;
    piece.left = between(patch.left, patch.right, across.first);
    piece.right = between(patch.left, patch.right, across.last);
    piece.top = between(patch.top, patch.bottom, down.first);
    piece.bottom = between(patch.top, patch.bottom, down.last);
    return piece;
}

void showPart(Patch& patch, int left, int top, int right, int bottom) {
    patch.page = nullptr;
    patch.pageLeft = std::uint16_t(left);
    patch.pageTop = std::uint16_t(top);
    patch.pageRight = std::uint16_t(right);
    patch.pageBottom = std::uint16_t(bottom);
}

}  // namespace

TileCache::TileCache() {
    glGenTextures(1, &m_texture);
    GLint longestSide = 0;
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &longestSide);
    // `Patch::reach` is the limit because places in the texture must fit into 16 bits.
    m_mostRows = std::clamp(longestSide, width(), Patch::reach) / TileGrid::side;
    resize(rowsFor(m_density));
}

void TileCache::density(double pixels) {
    const double before = std::exchange(m_density, pixels);
    if (before == pixels) return;
    m_isTight = false;
    // Even with the same number of rows the pieces must be cut anew, since the level of a tile
    // depends on the density.
    if (rowsFor(before) == rowsFor(pixels)) return nextGeneration();
    resize(rowsFor(pixels));
}

void TileCache::resize(int rows) {
    m_slots.assign(std::size_t(columns * std::min(rows, m_mostRows)), {});
    bind();
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width(), height(), 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    // The number of rows needn't be a power of two. For such a texture OpenGL ES 2 demands a
    // filter without mipmaps and clamped edges.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    std::ranges::fill(m_tile.bytes, 255);
    // Slot 0 is white, so a plain colour multiplied by it stays as it is. `nextGeneration` starts
    // the search at 1 to keep it.
    upload(0);
    nextGeneration();
}

void TileCache::nextGeneration() {
    m_generation = newTicket();
    m_next = 1;
    m_hasOverflowed = false;
}

void TileCache::makeRoom(std::span<const Patch> shown) {
    nextGeneration();
    for (const Patch& patch : shown) {
        m_slots[std::size_t(patch.pageTop / slotSteps * columns + patch.pageLeft / slotSteps)].generation =
            m_generation;
    }
    const auto kept = std::size_t(std::ranges::count(m_slots, m_generation, &Slot::generation));
    // Of 512 slots, 480 in use are too many: 16 rows become 18. At the limit `resize` only empties
    // the cache, and `m_isTight` makes the next tiles coarser.
    if (kept < m_slots.size() * 15 / 16) return;
    const int rows = height() / TileGrid::side;
    m_isTight = rows == m_mostRows;
    resize(rows + rows / 8);
}

void TileCache::bind() const {
    glBindTexture(GL_TEXTURE_2D, m_texture);
}

bool TileCache::cut(std::vector<Patch>& patches, std::size_t first, float scale) {
    // Letters come by the thousand, from pages of a single tile: they stay where they are.
    auto patch = patches.begin() + std::ptrdiff_t(first);
    while (patch != patches.end() && patch->page && patch->page->m_stays.size() == 1) {
        const Page* page = patch->page;
        const std::optional<Shift> shift = find(*page, 0, 0, 0);
        if (!shift) break;
        for (const auto [x, y] = *shift; patch != patches.end() && patch->page == page; ++patch) {
            showPart(*patch, patch->pageLeft + x, patch->pageTop + y, patch->pageRight + x, patch->pageBottom + y);
        }
    }
    // Pages of a single tile have no other level to choose, so the scale made no difference.
    if (patch == patches.end()) return false;

    // The rest is set aside because a patch may become several pieces or none, and these must keep
    // the order of the patches.
    m_uncut.assign(patch, patches.end());
    patches.erase(patch, patches.end());
    bool shrinks = false;
    for (const Patch& whole : m_uncut) {
        if (whole.page) {
            split(whole, levelFor(whole, scale), patches);
            shrinks |= whole.page->shrinks();
        } else {
            patches.push_back(whole);
        }
    }
    return shrinks;
}

// The coarsest one that still has a pixel for each of the window's.
int TileCache::levelFor(const Patch& patch, float scale) const {
    const Page& page = *patch.page;
    // Pixels of the page for each of the window's. If it is 2, a level of four eighths is enough,
    // as 2 * 4 reaches 8, but one of three eighths isn't.
    double toEach = page.m_density / m_density;
    if (page.shrinks()) {
        const double across = (patch.pageRight - patch.pageLeft) / (patch.right - patch.left);
        // The direction that is shrunk less decides, so that neither gets too few pixels.
        const double down = (patch.pageBottom - patch.pageTop) / (patch.bottom - patch.top);
        constexpr double nearly = 0.9;
        toEach = std::max(toEach, std::min(across, down) / (Patch::steps * scale * m_density * nearly));
    }
    const auto isEnough = [&](int level) { return toEach * TileGrid::eighths[std::size_t(level)] >= 8; };
    int level = 0;
    while (level + 1 < page.m_grid.levels && isEnough(level + 1)) ++level;
    return std::min(m_isTight ? level + 1 : level, page.m_grid.levels - 1);
}

void TileCache::split(const Patch& patch, int level, std::vector<Patch>& pieces) {
    const int eighths = TileGrid::eighths[std::size_t(level)];
    const int left = patch.pageLeft * eighths / 8, right = patch.pageRight * eighths / 8;
    const int top = patch.pageTop * eighths / 8, bottom = patch.pageBottom * eighths / 8;
    const TileGrid& grid = patch.page->m_grid;
    // The right end is exclusive: a patch that stops where a tile begins doesn't need that tile.
    // `max` leaves one column to a patch without width.
    const int lastColumn = std::min(std::max(left, right - 1) / tileSteps, grid.columns(level) - 1);
    const int lastRow = std::min(std::max(top, bottom - 1) / tileSteps, grid.rows(level) - 1);
    for (int row = top / tileSteps; row <= lastRow; ++row) {
        const Stretch down(top, bottom, row);
        for (int column = left / tileSteps; column <= lastColumn; ++column) {
            const std::optional<Shift> shift = find(*patch.page, level, column, row);
            if (!shift) continue;
            const Stretch across(left, right, column);
            showPart(pieces.emplace_back(pieceOf(patch, across, down)), across.begin + shift->x, down.begin + shift->y,
                     across.end + shift->x, down.end + shift->y);
        }
    }
}

// Brings a tile here if it isn't. Nothing when it is empty or finds no room.
std::optional<TileCache::Shift> TileCache::find(const Page& page, int level, int column, int row) {
    const std::size_t number = page.m_grid.number(level, column, row);
    Page::Stay& stay = page.m_stays[number];
    // The slot may have gone to another tile since, or lie beyond a cache that became smaller.
    // Only an equal ticket proves that the tile is still there.
    if (stay.ticket == 0 || stay.slot >= m_slots.size() || m_slots[stay.slot].ticket != stay.ticket) {
        const std::optional<std::uint32_t> slot = page.isEmpty(number) ? std::nullopt : freeSlot();
        if (!slot) return {};
        stay = {m_slots[*slot].ticket = newTicket(), *slot, true};
    }
    if (std::exchange(stay.isOutdated, false)) {
        page.read(level, column, row, m_tile);
        upload(stay.slot);
    }
    m_slots[stay.slot].generation = m_generation;
    // A tile begins one pixel inside its slot, after its border. Slot 33 is column 1 of row 1, so
    // the left edge of its tile comes to `slotSteps + Patch::steps`.
    return Shift{int(stay.slot % columns) * slotSteps + Patch::steps - column * tileSteps,
                 int(stay.slot / columns) * slotSteps + Patch::steps - row * tileSteps};
}

// The slot isn't marked here. `find` must stamp it with the generation, or the next call would
// give it out again.
std::optional<std::uint32_t> TileCache::freeSlot() {
    while (m_next < m_slots.size() && m_slots[m_next].generation == m_generation) ++m_next;
    if (m_next < m_slots.size()) return m_next;
    m_hasOverflowed = true;
    return {};
}

void TileCache::upload(std::uint32_t slot) const {
    constexpr int side = TileGrid::side;
    bind();
    glTexSubImage2D(GL_TEXTURE_2D, 0, int(slot % columns) * side, int(slot / columns) * side, side, side, GL_RGBA,
                    GL_UNSIGNED_BYTE, m_tile.bytes.data());
}

}  // namespace marovell
