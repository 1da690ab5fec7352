#include "pack/sound/Instruments.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <initializer_list>
#include <map>
#include <numbers>
#include <numeric>
#include <random>
#include <stdexcept>
#include <utility>

namespace marovell::pack {

namespace {

constexpr double turn = 2 * std::numbers::pi;

// A part of a sound: how high above the tone, how strong, and after how many seconds it has faded to a third.
struct Partial {
    double ratio, strength, fade;
};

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
    const double begun = std::min(1.0, time / attack);
    return time < length ? begun : begun * std::max(0.0, 1 - (time - length) / release);
}

// Parts that ring by themselves after one stroke.
Samples strike(double pitch, std::initializer_list<Partial> partials, double seconds) {
    return record(seconds, [&](double t) {
        double sum = 0;
        for (const auto& [ratio, strength, fade] : partials) {
            if (pitch * ratio < sampleRate / 2.5)
                sum += strength * fadeOut(t, fade) * std::sin(turn * pitch * ratio * t);
        }
        return sum * hand(t, 0.001, seconds * 0.8, seconds * 0.2);
    });
}

// Noise of which only a band around a pitch is left.
class Band {
public:
    Band(unsigned chance, double narrowness) : m_random(chance * 7919 + 1), m_damping(1 / narrowness) {}

    double operator()(double pitch) {
        const double step = 2 * std::sin(std::numbers::pi * std::min(pitch, sampleRate / 6.5) / sampleRate);
        const double noise = std::uniform_real_distribution(-1.0, 1.0)(m_random);
        m_low += step * m_band;
        m_high = noise - m_low - m_damping * m_band;
        m_band += step * m_high;
        return m_band * m_damping;
    }
    double high() const { return m_high; }

private:
    std::minstd_rand m_random;
    double m_damping, m_low = 0, m_band = 0, m_high = 0;
};

// A string that was plucked: noise runs around in it and grows duller each time.
Samples string(const Tone& tone, double dullness, double loss, double seconds) {
    const double period = sampleRate / tone.pitch - dullness;
    const auto length = std::size_t(period);
    const double rest = period - double(length);
    std::minstd_rand random(tone.chance * 31 + 7);
    std::vector<double> line(length + 1);
    double soft = 0;
    for (double& sample : line) sample = soft += 0.45 * (std::uniform_real_distribution(-1.0, 1.0)(random) - soft);
    const double offset = std::accumulate(line.begin(), line.end(), 0.0) / double(line.size());
    for (double& sample : line) sample -= offset;  // a string swings around its rest
    std::size_t at = 0;
    double last = 0;
    return record(seconds, [&](double t) {
        const std::size_t next = (at + 1) % line.size();
        const double out = line[at] * rest + line[next] * (1 - rest);
        line[at] = (out * (1 - dullness) + last * dullness) * loss;
        last = out;
        at = next;
        return out * 1.6 * hand(t, 0.002, seconds - 0.05, 0.05);
    });
}

Samples piano(const Tone& tone) {  // an electric one
    const double length = tone.length ? tone.length : 1, f = tone.pitch;
    return record(length + 0.25, [=](double t) {
        const double body = std::sin(turn * f * t + (1.1 * fadeOut(t, 0.35) + 0.25) * std::sin(turn * f * t));
        const double tine = 0.16 * fadeOut(t, 0.07) * std::sin(turn * std::min(f * 7, 7000.0) * t);
        return (body + tine) * fadeOut(t, 1.5) * hand(t, 0.003, length, 0.25) * (1 + 0.08 * std::sin(turn * 4.7 * t));
    });
}

Samples vibes(const Tone& tone) {
    const double f = tone.pitch;
    return record(2.6, [=](double t) {
        const double sum = std::sin(turn * f * t) + 0.3 * fadeOut(t, 0.25) * std::sin(turn * 4 * f * t) +
                           0.08 * fadeOut(t, 0.05) * std::sin(turn * 9.9 * f * t);
        return sum * fadeOut(t, 0.75) * hand(t, 0.002, 2.2, 0.4) * (1 + 0.18 * std::sin(turn * 5.4 * t));
    });
}

Samples marimba(const Tone& tone) {
    return strike(tone.pitch, {{1, 1, 0.2}, {3.93, 0.35, 0.05}, {9.2, 0.12, 0.015}}, 1);
}

Samples bell(const Tone& tone) {
    return strike(tone.pitch,
                  {{1, 0.8, 0.7}, {2, 0.45, 0.45}, {3.01, 0.28, 0.3}, {4.17, 0.2, 0.18}, {5.43, 0.14, 0.12}}, 2.6);
}

Samples guitar(const Tone& tone) {
    return string(tone, 0.42, 0.996, tone.length ? tone.length + 0.4 : 1.6);
}

Samples harp(const Tone& tone) {
    return string(tone, 0.3, 0.998, 2.2);
}

Samples bass(const Tone& tone) {  // a double bass, plucked
    const double length = tone.length ? tone.length : 0.6, f = tone.pitch;
    return record(length + 0.12, [=](double t) {
        const double sum = std::sin(turn * f * t) + 0.55 * fadeOut(t, 0.28) * std::sin(turn * 2 * f * t + 0.4) +
                           0.25 * fadeOut(t, 0.12) * std::sin(turn * 3 * f * t) +
                           0.12 * fadeOut(t, 0.05) * std::sin(turn * 5 * f * t);
        return sum * fadeOut(t, 0.7) * hand(t, 0.006, length, 0.12);
    });
}

// Many harmonics, fewer of them while the tone is weak. Each follows from the two before it.
double horn(double phase, double brightness) {
    static const auto softer = [] {
        std::array<double, 12> factors{};
        for (std::size_t n = 0; n < factors.size(); ++n) factors[n] = 1 / std::sqrt(double(n + 1));
        return factors;
    }();
    const double twice = 2 * std::cos(phase);
    double sum = 0, strength = 1, harmonic = std::sin(phase), before = 0;
    for (const double factor : softer) {
        sum += strength * factor * harmonic;
        strength *= brightness;
        before = std::exchange(harmonic, twice * harmonic - before);
    }
    return sum;
}

Samples brass(const Tone& tone) {
    const double length = tone.length ? tone.length : 0.4, f = tone.pitch;
    return record(length + 0.15, [=](double t) {
        const double force = hand(t, 0.035, length, 0.15) * (0.75 + 0.25 * fadeOut(t, 0.15));
        const double phase = turn * f * t + 0.12 * std::min(1.0, t * 3) * std::sin(turn * 5.2 * t);
        return 0.6 * force * horn(phase, 0.45 + 0.3 * force);
    });
}

Samples pad(const Tone& tone) {
    const double length = tone.length ? tone.length : 2, f = tone.pitch;
    return record(length + 0.9, [=](double t) {
        double sum = 0;
        for (const double detuned : {0.9965, 1.0, 1.0037}) sum += horn(turn * f * detuned * t + detuned * 90, 0.36);
        return 0.3 * sum * hand(t, 0.35, length, 0.9);
    });
}

Samples tone(const Tone& tone) {  // a pure one that may glide
    const double length = tone.length ? tone.length : 0.1, goal = tone.goal ? tone.goal : tone.pitch;
    double phase = 0;
    return record(length, [&](double t) {
        phase += turn * tone.pitch * std::pow(goal / tone.pitch, t / length) / sampleRate;
        return (std::sin(phase) + 0.18 * std::sin(2 * phase)) * hand(t, 0.004, length * 0.4, length * 0.6);
    });
}

Samples wind(const Tone& tone) {  // air that rushes past
    const double length = tone.length ? tone.length : 0.3, goal = tone.goal ? tone.goal : tone.pitch;
    Band band(tone.chance, 1.6);
    return record(length, [&](double t) {
        const double way = t / length;
        return 4 * band(tone.pitch * std::pow(goal / tone.pitch, way)) * std::pow(std::sin(std::numbers::pi * way), 2);
    });
}

double times(const Tone& tone) {
    return tone.pitch ? tone.pitch : 1;
}

Samples chip(const Tone& tone) {  // one of clay on another
    const double wobble = 1 + 0.05 * std::sin(tone.chance * 12.9898);
    Samples click = strike(times(tone) * wobble * 1000,
                           {{1.92, 0.9, 0.016}, {2.87, 0.8, 0.012}, {4.31, 0.55, 0.009}, {6.2, 0.3, 0.006}}, 0.14);
    Band band(tone.chance, 1);
    for (std::size_t i = 0; i < samplesOf(0.006); ++i)
        click[i] += float(band(5200) * (1 - double(i) / samplesOf(0.006)));
    return click;
}

Samples coin(const Tone& tone) {
    const double wobble = 1 + 0.04 * std::sin(tone.chance * 78.233);
    return strike(times(tone) * wobble * 1000,
                  {{3.1, 0.5, 0.16}, {4.62, 0.6, 0.2}, {6.35, 0.4, 0.12}, {8.27, 0.3, 0.08}, {10.4, 0.15, 0.05}}, 0.8);
}

Samples card(const Tone& t) {  // it slides over felt and comes to lie
    Samples slide = wind({1400 * times(t), 4200 * times(t), t.length ? t.length : 0.13, t.chance});
    Band band(t.chance + 1, 0.8);
    const std::size_t landing = slide.size() * 3 / 4;
    slide.resize(slide.size() + samplesOf(0.05));
    for (std::size_t i = landing; i < slide.size(); ++i) {
        slide[i] += float(2.2 * band(2300 * times(t)) * fadeOut(double(i - landing) / sampleRate, 0.009));
    }
    return slide;
}

Samples kick(const Tone& t) {
    return record(0.3, [&](double time) {
        const double phase = turn * times(t) * (46 * time + 2.4 * (1 - fadeOut(time, 0.035)));
        return std::sin(phase) * fadeOut(time, 0.09) * hand(time, 0.002, 0.24, 0.06);
    });
}

Samples brush(const Tone& t) {  // on a snare drum
    Band band(t.chance, 0.9);
    return record(0.26, [&](double time) {
        return 1.6 * band(2600 * times(t)) * (fadeOut(time, 0.05) + 0.1 * fadeOut(time, 0.12)) *
               std::min(1.0, time / 0.008);
    });
}

Samples hat(const Tone& t) {
    Band band(t.chance, 1.2);
    return record(t.length ? t.length : 0.09, [&](double time) {
        band(6400 * times(t));
        return 0.5 * band.high() * fadeOut(time, t.length ? t.length / 3 : 0.022) * std::min(1.0, time / 0.001);
    });
}

Samples shaker(const Tone& t) {
    Band band(t.chance, 1.2);
    return record(0.1, [&](double time) {
        band(5200 * times(t));
        return 0.4 * band.high() * std::pow(std::sin(std::numbers::pi * std::min(1.0, time / 0.09)), 3);
    });
}

Samples stick(const Tone& t) {  // on the rim
    return strike(times(t) * 1000, {{1.68, 0.8, 0.014}, {2.56, 0.6, 0.009}, {0.45, 0.5, 0.02}}, 0.12);
}

struct Instrument {
    Samples (*play)(const Tone&);
    bool needsPitch;
};

const std::map<std::string, Instrument> instruments = {
    {"bass", {bass, true}},  {"bell", {bell, true}},   {"brass", {brass, true}},    {"brush", {brush, false}},
    {"card", {card, false}}, {"chip", {chip, false}},  {"coin", {coin, false}},     {"guitar", {guitar, true}},
    {"harp", {harp, true}},  {"hat", {hat, false}},    {"kick", {kick, false}},     {"marimba", {marimba, true}},
    {"pad", {pad, true}},    {"piano", {piano, true}}, {"shaker", {shaker, false}}, {"stick", {stick, false}},
    {"tone", {tone, true}},  {"vibes", {vibes, true}}, {"wind", {wind, true}},
};

}  // namespace

Samples play(const std::string& name, const Tone& tone) {
    const auto instrument = instruments.find(name);
    if (instrument == instruments.end()) {
        std::string all;
        for (const auto& [known, unused] : instruments) all += " " + known;
        throw std::runtime_error("there is no instrument " + name + ", only" + all);
    }
    if (instrument->second.needsPitch && tone.pitch <= 0) throw std::runtime_error(name + " needs a pitch");
    return instrument->second.play(tone);
}

double pitchOf(const std::string& note) {
    static const std::map<char, int> steps = {{'C', 0}, {'D', 2}, {'E', 4}, {'F', 5}, {'G', 7}, {'A', 9}, {'B', 11}};
    const auto step = steps.find(note.empty() ? ' ' : note[0]);
    try {
        if (step == steps.end()) return std::stod(note);
        const int sharp = note[1] == '#' ? 1 : note[1] == 'b' ? -1 : 0;
        const int octave = std::stoi(note.substr(sharp == 0 ? 1 : 2));
        return 440 * std::pow(2, (step->second + sharp - 9) / 12.0 + octave - 4);
    } catch (const std::logic_error&) {
        throw std::runtime_error(note + " is no pitch");
    }
}

}  // namespace marovell::pack
