/*
 * Works out sounds sample by sample from decaying sine waves, filtered noise and a simulated
 * string. A stroke such as card() lays several of these over one another with add(), each with a
 * seed a little above the tone's own, so the same tone gives the same samples again while another
 * chance gives a variant. Order matters: record() calls its sound from the first sample to the
 * last, as phases and filters carry state along.
 */
#include "pack/sound/Synthesis.h"

#include <algorithm>
#include <cmath>
#include <initializer_list>
#include <numbers>
#include <random>

namespace marovell::pack::synthesis {

namespace {

constexpr double turn = 2 * std::numbers::pi;

std::size_t samplesOf(double seconds) {
    return std::size_t(std::max(0.0, seconds) * sampleRate);
}

// Calls back for each sample with the time and gathers what it gives.
template <typename Sound>
Samples record(double seconds, const Sound& sound) {
    Samples samples(samplesOf(seconds));
    for (std::size_t i = 0; i < samples.size(); ++i) samples[i] = float(sound(double(i) / sampleRate));
    return samples;
}

double fadeOut(double time, double fade) {
    return std::exp(-time / fade);
}

// From 0 to 1 in the first moments, so that nothing clicks, and back to 0 once the tone is let go.
double hand(double time, double attack, double length, double release) {
    // With attack 0.0015, length 0.13 and release 0.03, a tone has full strength from 1.5 to 130
    // ms and half of it at 145 ms. Neither attack nor release may be 0.
    const double begun = std::min(1.0, time / attack);
    return time < length ? begun : begun * std::max(0.0, 1 - (time - length) / release);
}

class Chance {
public:
    // Layers of a sound use neighbouring seeds, for which this kind of generator gives related
    // first numbers; the factor and the discarded draws pull them apart.
    explicit Chance(unsigned seed) : m_random(seed * 7919 + 1) { m_random.discard(3); }

    double operator()(double from, double to) { return std::uniform_real_distribution(from, to)(m_random); }

private:
    std::minstd_rand m_random;
};

// Noise of which only a band around a pitch is left.
class Band {
public:
    Band(unsigned seed, double narrowness) : m_chance(seed), m_damping(1 / narrowness) {}

    double operator()(double pitch) {
        // The pitch may move at each sample, but must stay below half the sample rate, where the
        // tangent leaps.
        const double step = std::tan(std::numbers::pi * pitch / sampleRate);
        const double band = (m_band + step * (m_chance(-1, 1) - m_low)) / (1 + step * (step + m_damping));
        const double low = m_low + step * band;
        m_band = 2 * band - m_band;
        m_low = 2 * low - m_low;
        return band * m_damping;
    }

private:
    Chance m_chance;
    double m_damping, m_low = 0, m_band = 0;
};

// A part of a sound: its pitch, how strong it is, and after how many seconds it has faded to a third.
struct Partial {
    double pitch, strength, fade;
};

// Parts that ring by themselves after one stroke. Where it hits, some are stronger than others.
Samples strike(unsigned seed, std::initializer_list<Partial> partials, double seconds) {
    // A part may begin in the middle of its swing, as its phase is random; the short contact hides
    // that jump, and the last fifth of the time fades to 0 so that the end doesn't click.
    constexpr double contact = 0.0004;
    Chance chance(seed);
    Samples samples(samplesOf(seconds));
    for (const auto& [pitch, strength, fade] : partials) {
        const double phase = chance(0, turn), amount = strength * chance(0.7, 1.3);
        for (std::size_t i = 0; i < samples.size(); ++i) {
            const double t = double(i) / sampleRate;
            samples[i] += float(amount * fadeOut(t, fade) * std::sin(turn * pitch * t + phase) *
                                hand(t, contact, seconds * 0.8, seconds * 0.2));
        }
    }
    return samples;
}

// A burst of noise that dies away.
Samples burst(unsigned seed, double pitch, double fade) {
    Band band(seed, 0.8);
    // After seven fades less than a thousandth is left, and the eighth brings it to 0: a fade of
    // 0.009 gives 72 ms.
    return record(8 * fade,
                  [&](double t) { return 4 * band(pitch) * fadeOut(t, fade) * hand(t, 0.0005, 7 * fade, fade); });
}

void add(Samples& sound, const Samples& other, double volume) {
    sound.resize(std::max(sound.size(), other.size()));
    for (std::size_t i = 0; i < other.size(); ++i) sound[i] += float(other[i] * volume);
}

double times(const Tone& tone) {
    // Strokes take their pitch as a factor, where 0 means unchanged.
    return tone.pitch ? tone.pitch : 1;
}

}  // namespace

Samples slide(const Tone& t) {
    Chance chance(t.chance);
    const double length = (t.length ? t.length : 0.1) * chance(0.9, 1.15), pitch = times(t) * chance(0.9, 1.12);
    Band air(t.chance + 1, 0.7), fibres(t.chance + 2, 0.7), roughness(t.chance + 3, 0.7);
    return record(length, [&](double time) {
        const double way = time / length;
        // The exponent 0.55 puts the fastest moment at about 28% of the way. The sine doesn't fall
        // below 0 while the way is below 1, which the power of 1.5 needs.
        const double speed =
            std::pow(std::sin(std::numbers::pi * std::pow(way, 0.55)), 1.5);  // soon fast, slowly still
        const double grip = 1 + 2.5 * roughness(140);
        return speed * grip * (2.5 * fibres(pitch * (1300 + 2200 * speed)) + 0.45 * air(pitch * 4500));
    });
}

Samples felt(const Tone& t) {
    Chance chance(t.chance);
    const double pitch = times(t) * chance(0.92, 1.08);
    double phase = 0;
    Samples thump = record(0.16, [&](double time) {
        // The pitch falls from 255 towards 165 Hz, so the phase is summed up step by step; the
        // present pitch times the time would give a wrong curve.
        phase += turn * pitch * (165 + 90 * fadeOut(time, 0.008)) / sampleRate;
        return std::sin(phase) * fadeOut(time, 0.016) * hand(time, 0.0015, 0.13, 0.03);
    });
    add(thump, burst(t.chance + 1, 380 * pitch, 0.009), 1.8);
    return thump;
}

Samples card(const Tone& t) {
    Chance chance(t.chance);
    const double pitch = times(t) * chance(0.9, 1.1);
    Samples landing = felt({.pitch = pitch, .chance = t.chance + 1});
    add(landing,
        strike(t.chance + 2, {{610 * pitch, 0.5, 0.007}, {1130 * pitch, 0.5, 0.005}, {1870 * pitch, 0.4, 0.0035}},
               0.05),
        1);
    add(landing, burst(t.chance + 3, 1700 * pitch, 0.005), 1.5);
    add(landing, burst(t.chance + 4, 5600 * pitch, 0.0016), 0.6);
    return landing;
}

Samples flick(const Tone& t) {
    Chance chance(t.chance);
    const double pitch = times(t) * chance(0.85, 1.15);
    Samples snap = burst(t.chance + 1, 3400 * pitch, 0.0022);
    add(snap, strike(t.chance + 2, {{1250 * pitch, 0.25, 0.004}, {2600 * pitch, 0.2, 0.0025}}, 0.03), 1);
    return snap;
}

// Two round plates of much the same size ring, each with the ratios of a free one.
Samples chip(const Tone& t) {
    Chance chance(t.chance);
    // The second plate lies 3 to 11% above the first, so their parts rub against each other.
    const double one = 2800 * times(t) * chance(0.88, 1.12), other = one * chance(1.03, 1.11);
    Samples click = strike(t.chance + 1,
                           {{one, 0.55, 0.017},
                            {other, 0.5, 0.015},
                            {one * 1.73, 0.5, 0.011},
                            {other * 1.73, 0.4, 0.01},
                            {one * 2.33, 0.35, 0.008},
                            {other * 2.33, 0.25, 0.007},
                            {one * 3.91, 0.12, 0.004},
                            {one * 0.6, 0.4, 0.006},  // the pile beneath
                            {one * 0.36, 0.5, 0.006},
                            {one * 0.21, 0.5, 0.007}},
                           0.12);
    add(click, burst(t.chance + 2, 5200 * times(t), 0.0012), 0.5);
    return click;
}

Samples coin(const Tone& t) {
    Chance chance(t.chance);
    const double pitch = 1000 * times(t) * chance(0.95, 1.05);
    // The parts at 3.1 and 3.14 beat about 40 times a second. The tone's factor must stay below
    // about 2, or the highest part, near 10.4 kHz, passes half the sample rate.
    Samples ring = strike(t.chance + 1,
                          {{3.1 * pitch, 0.5, 0.16},
                           {3.14 * pitch, 0.3, 0.15},
                           {4.62 * pitch, 0.6, 0.2},
                           {6.35 * pitch, 0.45, 0.12},
                           {8.27 * pitch, 0.35, 0.08},
                           {10.4 * pitch, 0.2, 0.05}},
                          0.8);
    add(ring, burst(t.chance + 2, 7000 * times(t), 0.0008), 0.5);
    return ring;
}

Samples tone(const Tone& tone) {
    const double length = tone.length ? tone.length : 0.1, goal = tone.goal ? tone.goal : tone.pitch;
    double phase = 0;
    return record(length, [&](double t) {
        // Glides by equal intervals: from 440 to 880 Hz it passes 622 halfway. Without a goal the
        // ratio is 1; unlike for the strokes, the pitch can't be 0 here.
        phase += turn * tone.pitch * std::pow(goal / tone.pitch, t / length) / sampleRate;
        return (std::sin(phase) + 0.18 * std::sin(2 * phase)) * hand(t, 0.004, length * 0.4, length * 0.6);
    });
}

Samples wind(const Tone& tone) {
    const double length = tone.length ? tone.length : 0.3, goal = tone.goal ? tone.goal : tone.pitch;
    Band band(tone.chance, 1.6);
    return record(length, [&](double t) {
        const double way = t / length;
        // The squared sine begins and ends at 0, so hand() isn't needed.
        return 4 * band(tone.pitch * std::pow(goal / tone.pitch, way)) * std::pow(std::sin(std::numbers::pi * way), 2);
    });
}

Samples gut(const Tone& t) {
    Chance chance(t.chance);
    const double period = sampleRate / t.pitch, place = chance(0.13, 0.34), noise = 0.3 * t.touch;
    constexpr double dullness = 0.16, release = 0.09;
    // A wave runs along the string and back. What the string's ends take, and what doesn't fit into whole samples, is
    // worked out at each turn.
    const auto whole = std::size_t(period - 1.4);
    // One turn takes `whole` samples in the line, one in the dulling and `rest` in the filter
    // after it. At 220 Hz a period of 200.45 splits into 199 + 1 + 0.45, and share is 0.375.
    const double rest = period - 1 - double(whole), share = (1 - rest) / (1 + rest);
    // This alone lets a string of 220 Hz fade to 37% in 1.1 seconds, one of 880 Hz in half that.
    const double kept = std::exp(-period / sampleRate / (1.1 * std::sqrt(220 / t.pitch)));
    const double length = t.length ? t.length : 1.5;
    Samples string(whole + samplesOf(length + release));
    double soft = 0;
    for (std::size_t i = 0; i < whole; ++i) {
        // Plucked at 0.2, the string starts as 0.8 over its first fifth and -0.2 over the rest.
        // The mean is about 0, so no lasting shift circulates with the sound.
        const double bent = double(i) < place * double(whole) ? 1 - place : -place;
        soft += std::min(1.0, 0.25 + 0.3 * t.touch) * (bent + noise * chance(-1, 1) - soft);
        string[i] = float(soft);
    }
    double last = 0, beforeLast = 0, lastDull = 0, lastPassed = 0;
    for (std::size_t i = whole; i < string.size(); ++i) {
        const double now = string[i - whole], dull = dullness * (now + beforeLast) + (1 - 2 * dullness) * last;
        // Passes all pitches equally strongly and only delays them, by the part of a sample that
        // the line can't hold.
        const double passed = share * (dull - lastPassed) + lastDull;
        string[i] = float(kept * passed);
        beforeLast = last, last = now, lastDull = dull, lastPassed = passed;
    }
    string.erase(string.begin(), string.begin() + std::ptrdiff_t(whole));
    for (std::size_t i = 0; i < string.size(); ++i)
        string[i] *= float(hand(double(i) / sampleRate, 0.001, length, release));
    return string;
}

Samples sweep(const Tone& t) {
    // The values go by position, so the order of Tone's members counts. Without pitch and length
    // this rises from 2100 to 3900 Hz in half a second.
    return wind({2100 * times(t), 3900 * times(t), t.length ? t.length : 0.5, t.chance});
}

}  // namespace marovell::pack::synthesis
