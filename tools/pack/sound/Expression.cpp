#include "pack/sound/Expression.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numbers>

namespace marovell::pack {

namespace {

constexpr double circle = 2 * std::numbers::pi;

// The sound between the second and the third of four samples, on a curve through all.
double between(const float* four, double way) {
    const double a = four[0], b = four[1], c = four[2], d = four[3];
    return b + 0.5 * way * (c - a + way * (2 * a - 5 * b + 4 * c - d + way * (3 * (b - c) + d - a)));
}

}  // namespace

const Expression& Expression::of(const std::string& instrument) {
    static const std::map<std::string, Expression> known = {
        {"accordion", {.width = 0.2}},
        {"brass", {.vibrato = 6, .players = 2, .width = 0.3}},
        {"clarinet", {.vibrato = 7, .binds = true}},
        {"englishhorn", {.vibrato = 8, .binds = true}},
        {"epiano", {.tremolo = 0.14, .width = 0.3}},
        {"flugelhorn", {.vibrato = 9, .binds = true}},
        {"flute", {.vibrato = 16, .binds = true}},
        {"guitar", {.vibrato = 4}},
        {"harp", {.width = 0.4}},
        {"marimba", {.width = 0.4}},
        {"pad", {.vibrato = 9, .players = 2, .width = 0.5, .binds = true}},
        {"piano", {.width = 0.4}},
        {"trumpet", {.vibrato = 12, .width = 0.2, .binds = true}},
        {"vibes", {.tremolo = 0.2, .width = 0.3}},
    };
    static const Expression none;
    const auto found = known.find(instrument);
    return found == known.end() ? none : found->second;
}

Samples express(const Samples& tone, const Expression& expression, const Approach& approach, unsigned chance) {
    constexpr double untilItSwings = 0.22, growth = 0.45, slide = 0.045;  // seconds
    constexpr std::size_t step = 32;                                      // samples between two looks at the hand
    const double character = std::sin(chance * 78.233);
    const double speed = 5.3 + 0.4 * character, fans = 4.1 + 0.15 * character;  // turns a second
    const double offPitch = (expression.players > 1 ? 5 : 2) * std::sin(chance * 45.164);
    // Who goes on with a breath or a bow doesn't begin anew: the recording's beginning is left out.
    constexpr double beginning = 0.06, joining = 0.035;
    double place = approach.isBound ? beginning * sampleRate : 1, pace = 1, loudness = 1;
    Samples played;
    played.reserve(tone.size());
    for (std::size_t i = 0; place + 3 < double(tone.size()); ++i, place += pace) {
        if (i % step == 0) {
            const double time = double(i) / sampleRate;
            const double swing = std::clamp((time - untilItSwings) / growth, 0.0, 1.0);
            const double wave = std::sin(circle * speed * time + 3 * character);
            const double cents =
                offPitch + approach.cents * std::exp(-time / slide) + expression.vibrato * swing * wave;
            pace = std::exp2(cents / 1200);
            loudness = (1 + 0.006 * expression.vibrato * swing * wave) *
                       (1 - expression.tremolo * (0.5 - 0.5 * std::cos(circle * fans * time + character)));
            if (approach.isBound) loudness *= std::min(1.0, time / joining);
        }
        const auto at = std::size_t(place);
        played.push_back(float(between(&tone[at - 1], place - double(at)) * loudness));
    }
    return played;
}

}  // namespace marovell::pack
