#pragma once

#include <array>
#include <cmath>

#include "display/Geometry.h"

namespace marovell {

// How one plane is seen on another, also in perspective: a Matrix with a third row, whose result the others are divided
// by. The numbers stand column by column, as the graphics card reads them.
struct Projection {
    std::array<double, 9> m{1, 0, 0, 0, 1, 0, 0, 0, 1};

    Projection() = default;
    explicit Projection(const Matrix& flat) : m{flat.a, flat.b, 0, flat.c, flat.d, 0, flat.tx, flat.ty, 1} {}

    // A plane that is turned about the x axis through a point, seen from `distance` in front of it.
    static Projection tilted(double angle, Point about, double distance) {
        Projection turn;
        turn.m[4] = std::cos(angle);
        turn.m[5] = std::sin(angle) / distance;
        return Projection(Matrix{1, 0, 0, 1, about.x, about.y}) * turn *
               Projection(Matrix{1, 0, 0, 1, -about.x, -about.y});
    }

    Point operator*(Point point) const {
        const double depth = m[2] * point.x + m[5] * point.y + m[8];
        return {(m[0] * point.x + m[3] * point.y + m[6]) / depth, (m[1] * point.x + m[4] * point.y + m[7]) / depth};
    }

    // Does `first`, then this.
    Projection operator*(const Projection& first) const {
        Projection both;
        for (std::size_t column = 0; column < 9; column += 3) {
            for (std::size_t row = 0; row < 3; ++row) {
                both.m[column + row] =
                    m[row] * first.m[column] + m[3 + row] * first.m[column + 1] + m[6 + row] * first.m[column + 2];
            }
        }
        return both;
    }

    // Without meaning when the plane is seen from its edge.
    Projection inverse() const {
        Projection back;
        const auto minor = [this](int a, int b, int c, int d) {
            return m[std::size_t(a)] * m[std::size_t(b)] - m[std::size_t(c)] * m[std::size_t(d)];
        };
        back.m = {minor(4, 8, 5, 7), minor(2, 7, 1, 8), minor(1, 5, 2, 4), minor(5, 6, 3, 8), minor(0, 8, 2, 6),
                  minor(2, 3, 0, 5), minor(3, 7, 4, 6), minor(1, 6, 0, 7), minor(0, 4, 1, 3)};
        // What is left out is a common factor, which the division takes away.
        return back;
    }
};

}  // namespace marovell
