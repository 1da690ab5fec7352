#include "pack/sound/Instruments.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <initializer_list>
#include <map>
#include <numbers>
#include <random>
#include <stdexcept>

#include "pack/sound/Soundfont.h"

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

private:
    std::minstd_rand m_random;
    double m_damping, m_low = 0, m_band = 0, m_high = 0;
};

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

struct Instrument {
    std::function<Samples(const Tone&)> play;
    bool needsPitch;
};

Instrument recorded(const Soundfont::Instrument& instrument) {
    const auto play = [instrument](const Tone& tone) {
        static Soundfont soundfont;
        return soundfont.play(instrument, tone);
    };
    return {play, instrument.drum == 0};
}

const std::map<std::string, Instrument> instruments = {
    {"bass", recorded({.program = 32, .volume = 1.4})},
    {"bell", recorded({.program = 8, .volume = 1.3})},  // a celesta
    {"brass", recorded({.program = 61, .volume = 0.55})},
    {"dulcimer", recorded({.program = 15, .volume = 0.7})},
    {"epiano", recorded({.program = 4, .volume = 0.8, .release = 8})},
    {"flute", recorded({.program = 73, .volume = 0.8})},
    {"guitar", recorded({.program = 24, .volume = 1})},
    {"harp", recorded({.program = 46, .volume = 0.5, .release = 0.25})},
    {"marimba", recorded({.program = 12, .volume = 1})},
    {"pad", recorded({.program = 49, .volume = 0.7})},  // slow strings
    {"piano", recorded({.program = 0, .volume = 0.8})},
    {"trumpet", recorded({.program = 59, .volume = 0.55})},  // a muted one
    {"vibes", recorded({.program = 11, .volume = 1.4, .release = 2})},

    {"brush", recorded({.drum = 38, .volume = 1})},
    {"conga", recorded({.drum = 63, .volume = 0.9})},
    {"cymbal", recorded({.drum = 49, .volume = 0.7})},
    {"kick", recorded({.drum = 36, .volume = 1})},
    {"ride", recorded({.drum = 51, .volume = 0.3})},
    {"rim", recorded({.drum = 37, .volume = 0.6})},
    {"shaker", recorded({.drum = 70, .volume = 0.6})},
    {"stick", recorded({.drum = 75, .volume = 0.55})},

    {"card", {card, false}},
    {"chip", {chip, false}},
    {"coin", {coin, false}},
    {"tone", {tone, true}},
    {"wind", {wind, true}},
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
