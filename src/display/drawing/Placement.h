#pragma once

#include "display/Geometry.h"

namespace marovell {

// Four numbers that the machine works on at once.
using Four = float __attribute__((vector_size(16)));

// A Matrix in the short form in which nodes are placed on the stage, by the thousand in each frame.
struct Placement {
    Four axes{1, 0, 0, 1};  // one unit to the right (x, y), one unit down (x, y)
    Four shift{};           // (x, y), twice

    Placement() = default;
    explicit Placement(const Matrix& matrix)
        : axes{float(matrix.a), float(matrix.b), float(matrix.c), float(matrix.d)},
          shift{float(matrix.tx), float(matrix.ty), float(matrix.tx), float(matrix.ty)} {}

    Matrix matrix() const { return {axes[0], axes[1], axes[2], axes[3], shift[0], shift[1]}; }

    // Each axis twice.
    Four right() const { return __builtin_shufflevector(axes, axes, 0, 1, 0, 1); }
    Four down() const { return __builtin_shufflevector(axes, axes, 2, 3, 2, 3); }

    // Does `inner`, then this.
    Placement operator*(const Placement& inner) const {
        const Four innerX = __builtin_shufflevector(inner.axes, inner.axes, 0, 0, 2, 2);
        const Four innerY = __builtin_shufflevector(inner.axes, inner.axes, 1, 1, 3, 3);
        Placement both;
        both.axes = right() * innerX + down() * innerY;
        both.shift = right() * inner.shift[0] + down() * inner.shift[1] + shift;
        return both;
    }
};

}  // namespace marovell
