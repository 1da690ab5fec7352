/*
 * Turns a picture into sums on a grid of 32-unit cells, and the difference between two such grids
 * into a short list of rectangles to draw again. add() hashes each quad together with its lens and
 * mixes that into the cells it can touch. take() compares the sums with those of the picture
 * before, then makes the new ones the old. A picture is thus a row of add() calls in drawing
 * order, ended by one take().
 */
#include "display/drawing/Damage.h"

#include <algorithm>
#include <string_view>

#include "display/Display.h"

namespace marovell {
namespace {

template <class Plain>
std::uint64_t checksumOf(const Plain* things, std::size_t count) {
    // Hashes the raw bytes, so Plain must hold its values itself: a change behind a pointer would
    // go unseen.
    return std::hash<std::string_view>()({reinterpret_cast<const char*>(things), count * sizeof(Plain)});
}

Rect around(const Rect& one, const Rect& other) {
    const double left = std::min(one.x, other.x), top = std::min(one.y, other.y);
    return {left, top, std::max(one.right(), other.right()) - left, std::max(one.bottom(), other.bottom()) - top};
}

// Joins the two areas with which that costs least, as long as it costs nothing or there are too many.
void joinAreas(std::vector<Rect>& areas) {
    const auto size = [](const Rect& area) { return area.width * area.height; };
    while (areas.size() > 1) {
        std::size_t first = 0, second = 0;
        double least = INFINITY;
        for (std::size_t i = 0; i < areas.size(); ++i) {
            for (std::size_t k = 0; k < i; ++k) {
                // The waste is what the joined area covers beyond the two. Two cells side by side
                // give 2048 - 1024 - 1024 = 0 and are joined; two that touch at a corner give 4096
                // - 2048 = 2048 and stay apart unless there are more than six areas. Overlapping
                // ones can come out below 0.
                const double waste = size(around(areas[i], areas[k])) - size(areas[i]) - size(areas[k]);
                if (waste < least) std::tie(least, first, second) = std::tuple(waste, k, i);
            }
        }
        if (least > 0 && areas.size() <= Damage::mostAreas) return;
        areas[first] = around(areas[first], areas[second]);
        // first is the lower index of the two, so this leaves the joined area where it is.
        areas.erase(areas.begin() + std::ptrdiff_t(second));
    }
}

}  // namespace

Damage::Damage(const Rect& stage)
    : m_stage(stage), m_now(std::size_t((int(stage.height) / cell + 1) * columns)), m_before(m_now) {}

Rect Damage::reachOf(const DrawList::Vertex* corners, const Lens& lens) {
    const auto [left, right] = std::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
    const auto [top, bottom] = std::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
    // Corners that span no width or no height, as those of hidden nodes do, touch nothing.
    if (!(left < right && top < bottom)) return {};
    Rect box{left, top, right - left, bottom - top};
    if (lens.toStage.m != Projection().m) {
        Extent extent;
        for (int i = 0; i < 4; ++i) extent.add(lens.toStage * Point{corners[i].x, corners[i].y});
        box = extent.rect();
    }
    box = intersection(box, lens.bounds);
    if (!(box.width > 0 && box.height > 0)) return {};
    constexpr double rim = 2;  // areas and clips end at whole pixels
    return {box.x - rim, box.y - rim, box.width + 2 * rim, box.height + 2 * rim};
}

void Damage::add(const DrawList& list, std::span<const Lens> lenses) {
    for (const DrawList::Batch& batch : list.batches()) {
        const Lens& lens = lenses[batch.effect];
        const std::uint64_t look = checksumOf(&lens, 1) + batch.screen;
        for (std::size_t quad = batch.first; quad < batch.first + batch.count; ++quad) {
            const DrawList::Vertex* corners = &list.vertices()[4 * quad];
            mark(reachOf(corners, lens), checksumOf(corners, 4) + look);
        }
    }
}

void Damage::mark(const Rect& reach, std::uint64_t checksum) {
    const Rect seen = intersection(reach, m_stage);
    if (seen.width <= 0 || seen.height <= 0) return;
    constexpr std::uint64_t mixing = 0x9E3779B97F4A7C15;
    // Both ends are included: a quad from x = 30 to 70 marks columns 0, 1 and 2. One that ends on
    // the stage's edge may reach the cell behind it, for which the grid has a row and a column to
    // spare.
    for (int row = int(seen.y) / cell; row <= int(seen.bottom()) / cell; ++row) {
        for (int column = int(seen.x) / cell; column <= int(seen.right()) / cell; ++column) {
            std::uint64_t& sum = m_now[std::size_t(row * columns + column)];
            // Multiplying after each quad makes the order count, so two overlapping quads that
            // swap places change the sum.
            sum = (sum ^ checksum) * mixing;
        }
    }
}

void Damage::forget() {
    *this = Damage(Display::current().area());
    // A cell without quads has the sum 0, so even empty ones differ from this at the next take().
    std::ranges::fill(m_before, unknown);
}

std::vector<Rect> Damage::take() {
    std::vector<Rect> areas;
    for (int row = 0; row < int(m_now.size()) / columns; ++row) {
        const auto differs = [&](int column) {
            return m_now[std::size_t(row * columns + column)] != m_before[std::size_t(row * columns + column)];
        };
        for (int column = 0; column < columns; ++column) {
            const int first = column;
            while (column < columns && differs(column)) ++column;
            if (column == first) continue;
            areas.push_back({double(first * cell), double(row * cell), double((column - first) * cell), cell});
            joinAreas(areas);
        }
    }
    // The old sums are swapped in to reuse their memory, and must be cleared before the next
    // add().
    std::swap(m_before, m_now);
    std::ranges::fill(m_now, 0);
    return areas;
}

}  // namespace marovell
