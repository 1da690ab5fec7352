#pragma once

#include <array>
#include <initializer_list>

#include "display/motion/Ease.h"
#include "platform/Loop.h"

namespace marovell {

// A number that is thrown, and the bounds in which it must come to rest.
struct Thrown {
    double& number;
    double velocity;  // units a second
    double lower;
    double upper;
};

// How thrown content moves: it goes on at the speed of the hand and slows down until it rests within its bounds.
// Content that would fly past a bound, or was pulled beyond it, comes back to it.
struct Throw {
    double resistance = 300;  // what the speed loses in a second
    Duration shortest{0};
    Duration longest = 10s;
    Duration overshoot{0};  // how much longer a throw may take to pass a bound and come back; with 0 it stops there
    Ease ease{"Expo.easeOut"};

    Duration time(std::initializer_list<Thrown> numbers) const;

    // The points of a curve: where the number is, what draws it, and where it comes to rest.
    std::array<double, 3> path(const Thrown& thrown, Duration time) const;

private:
    double seconds(const Thrown& thrown) const;
    double steepness() const;
};

}  // namespace marovell
