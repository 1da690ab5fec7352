#pragma once

#include <cstdint>
#include <vector>

#include "display/Geometry.h"

namespace marovell {

// Chance, and a few sums that go with it.
struct CRandomNum {
    // From min up to, but not including, max + 1.
    static double Range(double min, double max);

    // A whole number from min to max, both included.
    static int iRange(int min, int max);

    // Cuts the fraction off, however large the number may be; 0 for what is none.
    static int wholeNumber(double number);

    // Nobody here calls these.

    // Walks round a list: -1 is its last index, and its size the first one again.
    static int loopIndex(int change, std::uint32_t size);
    // 0.75 for 2.75, and -0.75 for -2.75.
    static double fractionalPartOfANumber(double number);
    // As many points as asked for on a bent way, in equal steps of time; the end itself is not among them.
    static std::vector<Point> calcQuadraticBezierCurve(Point start, Point end, Point control, int count);
};

}  // namespace marovell
