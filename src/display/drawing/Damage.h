#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "display/Stage.h"
#include "display/drawing/DrawList.h"
#include "display/drawing/Lens.h"

namespace marovell {

// Finds where a picture differs from the one before. The stage is a grid of cells, and each cell has a checksum of all
// the quads that reach into it, in their order.
class Damage {
public:
    static constexpr std::size_t mostAreas = 6;  // each needs draw calls of its own

    Damage() : Damage({0, 0, Stage::stageWidth, Stage::stageHeight}) {}

    // What a quad can touch on the stage.
    static Rect reachOf(const DrawList::Vertex* corners, const Lens& lens);

    // The next layer of the new picture, with a lens for each of its effects.
    void add(const DrawList& list, std::span<const Lens> lenses);

    // Ends the new picture. The areas hold all that differs, and may overlap.
    std::vector<Rect> take();

    void forget();

private:
    static constexpr int cell = 32;
    static constexpr int columns = int(Stage::stageWidth) / cell + 1;
    static constexpr std::uint64_t unknown = 1;

    explicit Damage(const Rect& stage);
    void mark(const Rect& reach, std::uint64_t checksum);

    Rect m_stage;
    std::vector<std::uint64_t> m_now, m_before;  // row by row
};

}  // namespace marovell
