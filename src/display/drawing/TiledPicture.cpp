/*
 * Turns a picture into the bytes of a tiled file and gets single tiles back out of it. Writing
 * scales the whole picture to each level, cuts that into tiles and collects their sizes in the
 * head while the packed tiles grow in a second string, so that all sizes come before the data.
 * Reading checks the head and adds the sizes up to starting places; the tiles stay packed until
 * one is asked for by its number. Both sides depend on the same order of tiles: by level, then
 * row, then column.
 */
#include "display/drawing/TiledPicture.h"

#include <lz4.h>
#include <lz4hc.h>

#include <algorithm>

#include "display/drawing/Patch.h"

namespace marovell {
namespace {

constexpr std::string_view tiledMark = "MTEX";
// The mark takes 4 bytes and the three numbers after it 4 each: 4 + 3 * 4.
constexpr std::size_t sizesAt = 16;

// The cast keeps only the low byte of what is shifted: 1000 becomes the bytes E8 03 00 00.
void appendNumber(std::string& file, std::size_t number) {
    for (const int shift : {0, 8, 16, 24}) file += char(number >> shift);
}

std::uint32_t numberAt(std::string_view file, std::size_t at) {
    std::uint32_t number = 0;
    // Where char is signed, a byte from 80 upward would become negative and set all higher bits;
    // the step through uint8_t prevents that.
    for (const int shift : {0, 8, 16, 24}) number |= std::uint32_t(std::uint8_t(file[at++])) << shift;
    return number;
}

// Each pixel is the mean of all that lies below it.
Pixels atLevel(int level, const Pixels& whole) {
    const int eighths = TileGrid::eighths[std::size_t(level)];
    // How far two pixels overlap along one axis, on a scale where a pixel of the whole is
    // "eighths" long and a smaller one 8. With 6 eighths, smaller pixel 1 spans 8 to 16: it takes
    // 4 from pixel 1 (6 to 12) and 4 from pixel 2 (12 to 18).
    const auto share = [eighths](int from, int to) {
        return std::min(eighths * (from + 1), 8 * (to + 1)) - std::max(eighths * from, 8 * to);
    };
    Pixels smaller(TileGrid::lengthAt(level, whole.width), TileGrid::lengthAt(level, whole.height));
    std::uint8_t* to = smaller.bytes.data();
    for (int y = 0; y < smaller.height; ++y) {
        for (int x = 0; x < smaller.width; ++x) {
            std::array<int, 4> sum{};
            for (int fromY = 8 * y / eighths; eighths * fromY < 8 * (y + 1); ++fromY) {
                for (int fromX = 8 * x / eighths; eighths * fromX < 8 * (x + 1); ++fromX) {
                    // Lengths are rounded up, so the last smaller pixel can reach beyond the
                    // picture; the edge pixel is then counted again.
                    const std::uint8_t* from =
                        whole.at(std::min(fromX, whole.width - 1), std::min(fromY, whole.height - 1));
                    for (std::size_t i = 0; i < 4; ++i) sum[i] += share(fromY, y) * share(fromX, x) * from[i];
                }
            }
            // The shares add up to 8 along each axis and so to 64 in all; adding 32 rounds to the
            // nearest.
            for (const int each : sum) *to++ = std::uint8_t((each + 32) / 64);
        }
    }
    return smaller;
}

std::string compressed(const Pixels& tile, TiledPicture::Effort effort) {
    if (std::ranges::all_of(tile.bytes, [](std::uint8_t byte) { return byte == 0; })) return {};
    const int size = int(tile.bytes.size());
    // Packing can make a tile larger. This bound is room enough for the worst case, and the string
    // is cut to the true size afterwards.
    std::string packed(std::size_t(LZ4_compressBound(size)), '\0');
    const auto* from = reinterpret_cast<const char*>(tile.bytes.data());
    const int room = int(packed.size());
    packed.resize(std::size_t(effort == TiledPicture::Effort::quick
                                  ? LZ4_compress_default(from, packed.data(), size, room)
                                  : LZ4_compress_HC(from, packed.data(), size, room, LZ4HC_CLEVEL_DEFAULT)));
    return packed;
}

}  // namespace

std::string TiledPicture::write(const Pixels& pixels, int levels, Effort effort) {
    const TileGrid grid{pixels.width, pixels.height, levels};
    std::string head(tiledMark), tiles;
    for (const int number : {grid.width, grid.height, levels}) appendNumber(head, std::size_t(number));
    Pixels tile(TileGrid::side, TileGrid::side);
    for (int level = 0; level < levels; ++level) {
        const Pixels shown = level == 0 ? pixels : atLevel(level, pixels);
        for (int row = 0; row < grid.rows(level); ++row) {
            for (int column = 0; column < grid.columns(level); ++column) {
                TileGrid::copy(shown, column, row, tile);
                const std::string packed = compressed(tile, effort);
                appendNumber(head, packed.size());
                tiles += packed;
            }
        }
    }
    return head + tiles;
}

std::optional<TiledPicture> TiledPicture::read(FileBytes bytes) {
    const std::string head = bytes.part(0, sizesAt);
    if (head.size() < sizesAt || !head.starts_with(tiledMark)) return {};
    const std::uint32_t width = numberAt(head, 4), height = numberAt(head, 8), levels = numberAt(head, 12);
    const auto isUpTo = [](std::uint32_t number, std::uint32_t most) { return number > 0 && number <= most; };
    // This comes before the grid is made, because the level is an index into TileGrid::eighths and
    // the count of tiles decides how much is read next.
    if (!isUpTo(width, Patch::reach) || !isUpTo(height, Patch::reach) || !isUpTo(levels, TileGrid::mostLevels))
        return {};

    TiledPicture picture({int(width), int(height), int(levels)}, std::move(bytes));
    const std::string sizes = picture.m_file.part(sizesAt, 4 * picture.m_grid.count());
    if (sizes.size() < 4 * picture.m_grid.count()) return {};
    // There is one more start than there are tiles. Two tiles of sizes 100 and 0 give 24, 124,
    // 124, and the equal neighbours mark the second as empty.
    picture.m_starts = {sizesAt + sizes.size()};
    for (std::size_t at = 0; at < sizes.size(); at += 4) {
        const std::size_t start = picture.m_starts.back(), size = numberAt(sizes, at);
        // No start lies past the end of the file, so the subtraction cannot wrap around.
        if (size > picture.bytes() - start) return {};
        picture.m_starts.push_back(start + size);
    }
    return picture;
}

// The tile must already have its full size, as that is the size the data must unpack to. Anything
// else, an empty tile included, ends in zeros, which also wipe out what a failed attempt has left.
void TiledPicture::unpack(std::size_t number, Pixels& tile) const {
    const std::string from = m_file.part(m_starts[number], m_starts[number + 1] - m_starts[number]);
    const int size = int(tile.bytes.size());
    if (LZ4_decompress_safe(from.data(), reinterpret_cast<char*>(tile.bytes.data()), int(from.size()), size) != size) {
        std::ranges::fill(tile.bytes, 0);
    }
}

}  // namespace marovell
