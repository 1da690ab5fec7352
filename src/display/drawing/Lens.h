#pragma once

#include <array>

#include "display/drawing/Projection.h"

namespace marovell {

class Node;

// What the quads in a node with an effect are seen through: the plane that they lie on, what cuts them off, and how
// much of their colour is left. It is made from the lens around it.
struct Lens {
    // A clip whose edges are soft, or don't run along those of the stage.
    struct Mask {
        Projection fromStage;  // to the clip's own space, with its middle at 0
        Point half{1, 1};      // half of its size
        Point softness{1, 1};
    };

    Lens() = default;

    // `space` leads from the node's own space to the plane that it lies on.
    Lens(const Lens& outer, const Node& node, const Matrix& space, double density);

    Projection toStage;
    Rect bounds{-1e6, -1e6, 2e6, 2e6};  // on the stage; nothing outside is drawn
    double saturation = 1;
    static constexpr std::size_t mostMasks = 3;  // any more only cut off what is outside of their bounds
    std::array<Mask, mostMasks> masks;
    std::size_t maskCount = 0;

private:
    void cut(const Node& node, const Projection& space, double density);
};

}  // namespace marovell
