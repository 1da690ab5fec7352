/*
 * Finds a curve by its name and evaluates it. Each curve is written once, as it goes in; the call
 * operator mirrors it to go out, or joins two halves for both. A name is first taken apart into
 * direction and family, and the Ease then keeps only the direction, a function and one parameter.
 * The overshoots are shared by the whole world and are read when an Ease is made, so later changes
 * leave existing ones as they are.
 */
#include "display/motion/Ease.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <numbers>
#include <stdexcept>
#include <string>

#include "platform/World.h"

namespace marovell {
namespace {

using std::numbers::pi;

double power(double t, double exponent) {
    return std::pow(t, exponent);
}
double sine(double t, double) {
    return 1 - std::cos(t * pi / 2);
}
double exponential(double t, double) {
    // The power alone would give about 0.001 at the start, and the value would jump.
    return t <= 0 ? 0 : std::pow(2, 10 * (t - 1));
}
double circle(double t, double) {
    return 1 - std::sqrt(1 - t * t);
}
// Runs below 0 until t reaches overshoot / (overshoot + 1). With 1.70158 it dips to about -0.1, a
// tenth of the way.
double back(double t, double overshoot) {
    return t * t * ((overshoot + 1) * t - overshoot);
}

double elastic(double t, double period) {
    if (t <= 0 || t >= 1) return t <= 0 ? 0 : 1;
    return -std::pow(2, 10 * (t - 1)) * std::sin((t - 1 - period / 4) * 2 * pi / period);
}

// Four hops, each higher than the one before; the last one reaches the goal.
double bounce(double t, double) {
    // Time runs backwards here, from 2.75 down to 0. The parabolas meet at height 0 where "left"
    // is 1, 2 and 2.5.
    const double left = (1 - t) * 2.75;
    if (left < 1) return 1 - std::pow(left, 2);
    if (left < 2) return 0.25 - std::pow(left - 1.5, 2);
    if (left < 2.5) return 0.0625 - std::pow(left - 2.25, 2);
    return 0.015625 - std::pow(left - 2.625, 2);
}

}  // namespace

struct Ease::Family {
    std::string_view name;
    double (*curve)(double, double);
    double parameter = 0;
    double inOutParameter = parameter;
};

// The family without a name serves "easeOut" alone.
const Ease::Family Ease::families[] = {
    {"", power, 3},        {"Cubic", power, 3}, {"Quad", power, 2},   {"Regular", power, 2},
    {"Quart", power, 4},   {"Quint", power, 5}, {"Strong", power, 5}, {"Sine", sine},
    {"Expo", exponential}, {"Circ", circle},    {"Back", back},       {"Elastic", elastic, 0.3, 0.45},
    {"Bounce", bounce},
};

struct Ease::Overshoots {
    // The index is the Direction; the first entry, for none, is only a placeholder.
    double byDirection[4] = {0, 1.70158, 1.70158, 1.70158};
};

// A name taken apart: "easeOutBack" and "Back.easeOut" are direction "out" and family "Back".
struct Ease::Name {
    explicit Name(std::string_view name) {
        if (name == "linear" || name == "Linear.easeNone") return;
        const std::size_t point = name.find('.');
        std::string_view rest = point == name.npos ? name : name.substr(point + 1);
        for (const auto& [prefix, meant] : prefixes) {
            if (!rest.starts_with(prefix)) continue;
            direction = meant;
            rest.remove_prefix(prefix.size());
            break;
        }
        // In "Back.easeOut" nothing follows the prefix, so the family stands before the point. In
        // "easeOutBack" it is already in "rest".
        if (point != name.npos && rest.empty()) rest = name.substr(0, point);
        family =
            std::find_if(std::begin(families), std::end(families), [&](const Family& f) { return f.name == rest; });
        if (direction == Direction::none || family == std::end(families)) {
            throw std::invalid_argument("no ease is named '" + std::string(name) + "'");
        }
    }

    // "easeInOut" must come before "easeIn", which would match it too and leave "OutBack" as the
    // family.
    static constexpr std::pair<std::string_view, Direction> prefixes[] = {
        {"easeInOut", Direction::inOut}, {"easeIn", Direction::in}, {"easeOut", Direction::out}};

    Direction direction = Direction::none;
    const Family* family = nullptr;
};

Ease::Ease(std::string_view text) {
    const Name name(text);
    if (!name.family) return;
    const bool both = name.direction == Direction::inOut;
    m_direction = name.direction;
    m_curve = name.family->curve;
    m_parameter = both ? name.family->inOutParameter : name.family->parameter;
    if (m_curve == back) {
        const auto& overshoots = World::current().single<Overshoots>().byDirection;
        // Going both ways halves the curve and its dip with it. The factor makes up for this:
        // 1.70158 * 1.525 is about 2.595, which dips by 0.2, and half of that is again a tenth.
        m_parameter = overshoots[static_cast<int>(m_direction)] * (both ? 1.525 : 1);
    }
}

double Ease::operator()(double progress) const {
    switch (m_direction) {
        case Direction::none:
            return progress;
        case Direction::in:
            return m_curve(progress, m_parameter);
        case Direction::out:
            return 1 - m_curve(1 - progress, m_parameter);
        case Direction::inOut:
            break;
    }
    // With Quad, 0.25 gives 0.5 * 0.5 / 2 = 0.125, and 0.75 gives 1 - 0.125 = 0.875.
    return progress < 0.5 ? m_curve(progress * 2, m_parameter) / 2 : 1 - m_curve(2 - progress * 2, m_parameter) / 2;
}

// Sets one direction only. The straight line has no family and is refused like any curve other
// than Back.
void Ease::overshoot(std::string_view text, double overshoot) {
    const Name name(text);
    if (!name.family || name.family->curve != back) {
        throw std::invalid_argument("'" + std::string(text) + "' has no overshoot");
    }
    World::current().single<Overshoots>().byDirection[static_cast<int>(name.direction)] = overshoot;
}

}  // namespace marovell
