/*
 * Mixes single channels into a wave for two ears and finishes it with echoes, an even loudness and
 * a faded end. Both sides must be equally long, since size() looks at the left one only and the
 * loops index both by it. Echoes change the loudness, and trim() compares with a fixed level, so
 * room, loudness and trimming belong in this order.
 */
#include "pack/sound/Wave.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

namespace marovell::pack {

namespace {

double decibels(double power) {
    // The tiny addend keeps silence finite, at -120 dB.
    return 10 * std::log10(power + 1e-12);
}

// A filter of second order.
class Biquad {
public:
    Biquad(std::array<double, 3> b, std::array<double, 2> a) : m_b(b), m_a(a) {}

    double operator()(double in) {
        const double out = m_b[0] * in + m_first;
        m_first = m_b[1] * in - m_a[0] * out + m_second;
        m_second = m_b[2] * in - m_a[1] * out;
        return out;
    }

private:
    std::array<double, 3> m_b;
    std::array<double, 2> m_a;
    double m_first = 0, m_second = 0;
};

// How an ear weighs pitches (ITU-R BS.1770, worked out for this sample rate).
Samples weigh(const Samples& sound) {
    Biquad head({1.5308412300503478, -2.6509799951547297, 1.1690790799215869},
                {-1.6636551132560204, 0.7125954280732254});
    Biquad low({1, -2, 1}, {-1.9891696736297957, 0.9891990357870394});
    Samples weighed(sound.size());
    std::transform(sound.begin(), sound.end(), weighed.begin(), [&](float in) { return float(low(head(in))); });
    return weighed;
}

// A wall of the room: what was heard comes back a little later, a little duller.
class Wall {
public:
    explicit Wall(std::size_t length) : m_line(length) {}

    float operator()(float in) {
        constexpr float reflection = 0.8F, dullness = 0.35F;
        // Read before it is overwritten, so the delay is the whole line: 1116 samples are about 25
        // ms. Each round keeps at most 0.8, so the echo dies away.
        const float out = m_line[m_at];
        m_dull = out * (1 - dullness) + m_dull * dullness;
        m_line[m_at] = in + m_dull * reflection;
        m_at = (m_at + 1) % m_line.size();
        return out;
    }

private:
    Samples m_line;
    std::size_t m_at = 0;
    float m_dull = 0;
};

// Spreads each echo over time.
class Spread {
public:
    explicit Spread(std::size_t length) : m_line(length) {}

    // A single 1 comes out as -1 at once, then as 1, 0.5, 0.25 and so on, one line's length apart.
    float operator()(float in) {
        const float old = m_line[m_at];
        m_line[m_at] = in + old * 0.5F;
        m_at = (m_at + 1) % m_line.size();
        return old - in;
    }

private:
    Samples m_line;
    std::size_t m_at = 0;
};

// The walls work side by side on the same input, and their sum runs through the spreads one after
// another. The widening gives the right ear other delays than the left, so that the room sounds
// wide. The echoes are cut off where the input ends.
Samples roomOf(const Samples& sound, std::size_t widening) {
    std::vector<Wall> walls;
    for (const std::size_t length : {1116, 1188, 1277, 1356, 1422, 1491, 1557, 1617})
        walls.emplace_back(length + widening);
    std::vector<Spread> spreads;
    for (const std::size_t length : {556, 441, 341, 225}) spreads.emplace_back(length + widening);
    Samples echoes(sound.size());
    for (std::size_t i = 0; i < sound.size(); ++i) {
        float sum = 0;
        for (Wall& wall : walls) sum += wall(sound[i] * 0.06F);
        for (Spread& spread : spreads) sum = spread(sum);
        echoes[i] = sum;
    }
    return echoes;
}

double peakOf(const Wave& wave) {
    float peak = 0;
    for (const Samples* side : {&wave.left, &wave.right}) {
        for (const float sample : *side) peak = std::max(peak, std::abs(sample));
    }
    return peak;
}

// Of the loudest 0.4 seconds.
double loudnessOf(const Wave& wave) {
    const Samples left = weigh(wave.left), right = weigh(wave.right);
    // These 17640 samples slide along: one square enters, the oldest leaves. A shorter sound is
    // still divided by the full window, so a brief click counts as softer.
    constexpr std::size_t window = sampleRate * 4 / 10;
    double sum = 0, loudest = 0;
    for (std::size_t i = 0; i < left.size(); ++i) {
        sum += double(left[i]) * left[i] + double(right[i]) * right[i];
        if (i >= window)
            sum -= double(left[i - window]) * left[i - window] + double(right[i - window]) * right[i - window];
        loudest = std::max(loudest, sum);
    }
    return decibels(loudest / window) - 0.691;
}

}  // namespace

void Wave::resize(std::size_t size) {
    left.resize(size);
    right.resize(size);
}

void Wave::add(const Samples& sound, double second, double volume, double pan) {
    auto at = std::size_t(std::max(0.0, second) * sampleRate);
    if (size() < at + sound.size()) resize(at + sound.size());
    // Keeps the power the same wherever the sound lies: in the middle each side gets 0.707 of the
    // volume, at -1 the left gets all.
    const double angle = (pan + 1) * std::numbers::pi / 4;
    const float toLeft = float(volume * std::cos(angle)), toRight = float(volume * std::sin(angle));
    for (const float sample : sound) {
        left[at] += sample * toLeft;
        right[at++] += sample * toRight;
    }
}

void Wave::addAround(const Wave& other, std::size_t start) {
    for (std::size_t i = 0; i < other.size(); ++i) {
        // In a loop of 100 samples, sample 15 of a wave started at 90 lands on 5. The loop must
        // not be empty unless the other wave is.
        left[(start + i) % size()] += other.left[i];
        right[(start + i) % size()] += other.right[i];
    }
}

void addRoom(Wave& wave, double share) {
    if (share <= 0) return;
    wave.resize(wave.size() + sampleRate);  // until it is still again
    const Samples left = roomOf(wave.left, 0), right = roomOf(wave.right, 23);
    for (std::size_t i = 0; i < wave.size(); ++i) {
        wave.left[i] += left[i] * float(share);
        wave.right[i] += right[i] * float(share);
    }
}

void setLoudness(Wave& wave, double wanted) {
    constexpr double highestPeak = 0.84;  // the encoder adds a little
    // Measured at -26 and wanted at -20, a wave is about doubled; but if its peak is 0.5, the
    // limit of 0.84 / 0.5 = 1.68 wins and it stays softer.
    const double gain =
        std::min(std::pow(10, (wanted - loudnessOf(wave)) / 20), highestPeak / std::max(peakOf(wave), 1e-9));
    for (Samples* side : {&wave.left, &wave.right}) {
        for (float& sample : *side) sample *= float(gain);
    }
}

void trim(Wave& wave) {
    constexpr float silence = 0.002F;
    std::size_t end = wave.size();
    while (end > 0 && std::abs(wave.left[end - 1]) < silence && std::abs(wave.right[end - 1]) < silence) --end;
    constexpr std::size_t fade = sampleRate / 10;
    // Leaves 0.1 seconds after the last audible sample, filled up with zeros where the wave is
    // shorter, so even an empty one becomes 4410 samples long.
    wave.resize(end + fade);
    for (std::size_t i = 0; i < fade; ++i) {
        const float rest = 1 - float(i) / fade;
        wave.left[end + i] *= rest;
        wave.right[end + i] *= rest;
    }
}

}  // namespace marovell::pack
