/*
 * Prepares pictures for an atlas page and lays them out. visiblePart trims a picture to a box,
 * arrange finds places for such boxes by trying pages of several widths with a Skyline, and paste
 * copies the pixels from the trimmed part to its place. sidesCutOff stands apart: it only looks at
 * a picture's edges and names those where a fading light seems cut.
 */
#include "pack/picture/AtlasPage.h"

#include <algorithm>
#include <cstring>
#include <numeric>

namespace marovell::pack {

namespace {

// Division rounds towards zero, so this and up are for numbers from 0 on. With a step of 4, down
// makes 4 of 7 and up makes 8.
int down(int number, int step) {
    return number / step * step;
}

int up(int number, int step) {
    return down(number + step - 1, step);
}

// The page is filled from the top. The skyline tells, for stretches from left to right, how far down it is taken.
class Skyline {
public:
    // Starts as one stretch of depth 0 and the mark of the right border.
    explicit Skyline(int width) : m_stretches{{0, 0}, {width, 0}} {}

    // Puts the box where its lower edge comes to lie highest.
    void place(Box& box) {
        // Only the starts of stretches are tried as left edges. The box must not be wider than the
        // page, so that the first one fits; arrange sees to that.
        int best = 0, lowest = 0;
        for (std::size_t i = 0; i + 1 < m_stretches.size(); ++i) {
            const int x = m_stretches[i].x;
            // Stretches are sorted by x, so all further ones would reach over the border too.
            if (x + box.width > m_stretches.back().x) break;
            const int y = depth(i, x + box.width);
            // On equal depth the leftmost place stays.
            if (i == 0 || y < lowest) {
                lowest = y;
                best = x;
            }
        }
        box.x = best;
        box.y = lowest;
        cover(best, best + box.width, lowest + box.height);
        m_height = std::max(m_height, lowest + box.height);
    }

    int height() const { return m_height; }

private:
    struct Stretch {
        int x, y;
    };

    // A box rests on the deepest stretch it touches. One that starts exactly at right is not
    // touched.
    int depth(std::size_t from, int right) const {
        int deepest = 0;
        for (auto i = from; m_stretches[i].x < right; ++i) deepest = std::max(deepest, m_stretches[i].y);
        return deepest;
    }

    // Replaces the stretches under a box by one at its lower edge. On a page 100 wide, a box of 30
    // by 20 at the left turns (0,0) (100,0) into (0,20) (30,0) (100,0). If a box of 80 by 10
    // follows, it lies at y = 20, and the free space below it is not used again.
    void cover(int left, int right, int y) {
        const auto first = std::find_if(m_stretches.begin(), m_stretches.end(), [&](auto& s) { return s.x >= left; });
        const auto last = std::find_if(first, m_stretches.end(), [&](auto& s) { return s.x >= right; });
        std::vector<Stretch> stretches(m_stretches.begin(), first);
        stretches.push_back({left, y});
        // The last stretch under the box reaches beyond it, so its rest keeps the old depth.
        if (last->x > right) stretches.push_back({right, std::prev(last)->y});
        stretches.insert(stretches.end(), last, m_stretches.end());
        m_stretches = std::move(stretches);
    }

    std::vector<Stretch> m_stretches;  // the last one marks the right border
    int m_height = 0;
};

// How opaque a picture is beside one of its edges.
struct Edge {
    const Pixels& picture;
    bool isLevel, isFar;

    int length() const { return isLevel ? picture.width : picture.height; }
    // along runs beside the edge and inward counts from it: for the bottom of a picture 100 high,
    // inward 0 is row 99.
    int alpha(int along, int inward) const {
        const int depth = isFar ? (isLevel ? picture.height : picture.width) - 1 - inward : inward;
        return (isLevel ? picture.at(along, depth) : picture.at(depth, along))[3];
    }

    // Light grows and fades along the edge, and is as strong or stronger further in.
    bool cutsLight(int from, int to, int scale) const {
        // The run has to be weak near both ends, visible somewhere, at least as strong 4 units
        // further in, and change little over two pixels. If its strongest alpha is 90, a step of
        // up to 30 passes. sidesCutOff makes sure that picture and run are long enough for these
        // reads.
        constexpr int visible = 40, soft = 60;
        int strongest = 0, within = 0, steepest = 0;
        for (int i = from; i < to; ++i) {
            strongest = std::max(strongest, alpha(i, 0));
            within = std::max(within, alpha(i, 4 * scale));
            steepest = std::max(steepest, std::abs(alpha(i, 0) - alpha(i, 2)));
        }
        const bool fades = alpha(from + 2 * scale, 0) < soft && alpha(to - 1 - 2 * scale, 0) < soft;
        return fades && strongest >= visible && within >= strongest && steepest <= strongest / 3;
    }
};

}  // namespace

Box visiblePart(const Pixels& picture, int step) {
    // right and bottom lie just after the last visible pixel, so right stays 0 only when nothing
    // is visible.
    int left = picture.width, right = 0, top = picture.height, bottom = 0;
    for (int y = 0; y < picture.height; ++y) {
        int from = 0, to = picture.width;
        while (from < to && picture.at(from, y)[3] == 0) ++from;
        while (from < to && picture.at(to - 1, y)[3] == 0) --to;
        if (from == to) continue;
        left = std::min(left, from);
        right = std::max(right, to);
        top = std::min(top, y);
        bottom = y + 1;
    }
    if (right == 0) return {0, 0, step, step};
    // With a step of 4 and visible columns 10 to 29, x is 8 - 4 = 4 and the width 32 + 4 - 4 = 32.
    // Rounding before the step is taken off keeps down to numbers from 0 on; x itself may become
    // -4.
    const Box box{down(left, step) - step, down(top, step) - step};
    return {box.x, box.y, up(right, step) + step - box.x, up(bottom, step) + step - box.y};
}

std::vector<std::string> sidesCutOff(const Pixels& picture, int scale) {
    constexpr int faint = 8;
    const int shortest = 12 * scale;
    if (std::min(picture.width, picture.height) < shortest) return {};
    const std::pair<const char*, Edge> edges[] = {{"top", {picture, true, false}},
                                                  {"bottom", {picture, true, true}},
                                                  {"left", {picture, false, false}},
                                                  {"right", {picture, false, true}}};
    std::vector<std::string> sides;
    for (const auto& [side, edge] : edges) {
        bool isCut = false;
        // Splits the edge into runs between faint pixels, with from at the start of the current
        // run. A run that touches a corner is not judged: at the start from is still 0, and at the
        // end no faint pixel closes it.
        for (int to = 0, from = 0; to < edge.length(); ++to) {
            if (edge.alpha(to, 0) >= faint) continue;
            isCut |= from > 0 && to - from >= shortest && edge.cutsLight(from, to, scale);
            from = to + 1;
        }
        if (isCut) sides.emplace_back(side);
    }
    return sides;
}

Box arrange(std::vector<Box>& boxes, int longestSide) {
    // Sorts indices rather than boxes, so the caller's order stays. The tallest go first, and the
    // stable sort keeps equal boxes in order, so that the same input gives the same page.
    std::vector<std::size_t> order(boxes.size());
    std::iota(order.begin(), order.end(), 0);
    std::stable_sort(order.begin(), order.end(), [&](std::size_t a, std::size_t b) {
        return std::pair(boxes[a].height, boxes[a].width) > std::pair(boxes[b].height, boxes[b].width);
    });
    int widest = 0;
    for (const Box& box : boxes) widest = std::max(widest, box.width);

    constexpr int widthStep = 32;
    Box page;
    std::vector<Box> best;
    // Starts at the widest box, as place needs it to fit: a widest of 50 gives pages of 52, 84,
    // 116 and so on.
    for (int width = up(widest, 4); width <= longestSide; width += widthStep) {
        Skyline skyline(width);
        std::vector<Box> placed = boxes;
        for (const std::size_t i : order) skyline.place(placed[i]);
        const int height = up(skyline.height(), 4);
        // Areas are compared in 64 bits, and on equal area the narrower page stays.
        const bool smaller = page.width == 0 || std::int64_t(width) * height < std::int64_t(page.width) * page.height;
        // A page that is too high doesn't end the search, since a wider one may be lower.
        if (height > longestSide || !smaller) continue;
        page = {0, 0, width, height};
        best = std::move(placed);
    }
    // When no page fits, the boxes stay as they were.
    if (page.width) boxes = std::move(best);
    return page;
}

void paste(Pixels& page, const Box& place, const Pixels& picture, const Box& part) {
    // Cuts the part down to what the picture has. For a part.x of -4, copying starts at column 0
    // of the picture and 4 pixels right of place.x, and the margin on the page is left untouched.
    const int left = std::max(part.x, 0), right = std::min(part.x + part.width, picture.width);
    const int top = std::max(part.y, 0), bottom = std::min(part.y + part.height, picture.height);
    for (int y = top; y < bottom; ++y) {
        std::memcpy(page.at(place.x + left - part.x, place.y + y - part.y), picture.at(left, y),
                    4 * std::size_t(right - left));
    }
}

}  // namespace marovell::pack
