#pragma once

#include <string_view>

namespace marovell {

// The curve along which a value goes from its start to its goal: 0 at the start, 1 at the goal, and for some curves
// beyond them on the way. The usual names choose one, in either spelling: "easeOutBack" or "Back.easeOut". The families
// are Quad (Regular), Cubic, Quart, Quint (Strong), Sine, Expo, Circ, Elastic, Back and Bounce; "easeOut" alone is
// cubic. "linear" or "Linear.easeNone" is the straight line.
class Ease {
public:
    Ease() = default;  // the straight line
    explicit Ease(std::string_view name);

    double operator()(double progress) const;

    // Sets how far "easeOutBack" or "easeInOutBack" goes beyond, for everything in this world that names it from now
    // on.
    static void overshoot(std::string_view name, double overshoot);

private:
    enum class Direction { none, in, out, inOut };
    struct Family;
    struct Overshoots;
    struct Name;
    static const Family families[];

    Direction m_direction = Direction::none;
    double (*m_curve)(double progress, double parameter) = nullptr;  // as it goes in
    double m_parameter = 0;
};

}  // namespace marovell
