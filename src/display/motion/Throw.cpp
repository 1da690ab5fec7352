/*
 * Works out how long a throw lasts and along which points it runs. The time comes first, as the
 * longest that any of the numbers needs, and each path is then laid out for that shared time so
 * that all come to rest together. Both steps use the steepness of the ease to turn speed into
 * distance.
 */
#include "display/motion/Throw.h"

#include <algorithm>
#include <cmath>

namespace marovell {
namespace {

double secondsOf(Duration time) {
    return std::chrono::duration<double>(time).count();
}

double within(const Thrown& thrown, double value) {
    return std::min(std::max(value, thrown.lower), thrown.upper);
}

}  // namespace

// How much faster than its average the ease begins: what ties the way of a throw to the speed of the hand.
double Throw::steepness() const {
    constexpr double beginning = 0.05;
    // For "Expo.easeOut" this is about 0.293 / 0.05 = 5.9, so 600 units a second over 2 seconds
    // lead about 205 units far.
    return std::max(ease(beginning) / beginning, 1.0);
}

Duration Throw::time(std::initializer_list<Thrown> numbers) const {
    double longestOfAll = 0;
    for (const Thrown& thrown : numbers) longestOfAll = std::max(longestOfAll, seconds(thrown));
    const auto time = std::chrono::duration_cast<Duration>(std::chrono::duration<double>(longestOfAll));
    // Should the two limits contradict each other, the shortest time wins.
    return std::max(std::min(time, longest), shortest);
}

double Throw::seconds(const Thrown& thrown) const {
    const double start = thrown.number;
    const double free = std::min(std::abs(thrown.velocity) / resistance, secondsOf(longest));
    const double end = start + thrown.velocity * free / steepness();
    const double rest = within(thrown, end);
    if (rest == end) return free;
    const bool startsBeyond = within(thrown, start) != start;
    // The velocity is not 0 in the division: without speed the end is the start, and they differ
    // from "rest" only if the start lies beyond a bound.
    const double untilBound = startsBeyond ? 0 : (rest - start) * steepness() / thrown.velocity;
    return std::min(free, untilBound + secondsOf(overshoot));
}

std::array<double, 3> Throw::path(const Thrown& thrown, Duration time) const {
    const double start = thrown.number;
    const double end = start + thrown.velocity * secondsOf(time) / steepness();
    const double rest = within(thrown, end);
    const double aim = overshoot > Duration(0) ? end : rest;
    // Aiming beyond the bound makes the curve pass it and return: 0, 150, 100 rises to 112.5
    // before it rests at 100.
    return {start, (start + aim) / 2, rest};
}

}  // namespace marovell
