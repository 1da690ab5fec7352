#include "platform/sound/Ducking.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace marovell {

namespace {

constexpr float samplesPerSecond = 2 * 44100;

}  // namespace

void Ducking::keep(int channel, std::span<float> samples, bool isSpeech) {
    begin();
    m_isSpoken |= isSpeech;
    std::size_t& at = m_kept.at(std::size_t(channel));
    for (float& sample : samples) {
        sample *= (isSpeech ? 1 : m_effects.at(at)) / m_music.at(at);
        ++at;
    }
}

void Ducking::duck(std::span<float> mix) {
    begin();
    for (std::size_t i = 0; i < mix.size(); ++i) mix[i] *= m_music.at(i);
    m_wasSpoken = std::exchange(m_isSpoken, false);
    m_isOldPhrase &= m_wasSpoken;
    m_music.goOn(mix.size(), m_wasSpoken && !m_isOldPhrase);
    m_effects.goOn(mix.size(), m_wasSpoken);
    m_kept.fill(0);
    m_hasBegun = false;
}

// New music comes only between two mixes, or their pieces would be turned up by another gain than they are turned down.
void Ducking::begin() {
    if (std::exchange(m_hasBegun, true) || !m_isNewMusic.exchange(false)) return;
    m_music = Gain(ofMusic);
    m_isOldPhrase = m_wasSpoken;
}

Ducking::Gain::Gain(Manner manner)
    : m_softest(std::pow(10.0F, -manner.decibels / 20)),
      m_fall((1 - m_softest) / (manner.fall * samplesPerSecond)),
      m_rise((1 - m_softest) / (manner.rise * samplesPerSecond)),
      m_patience(std::size_t(manner.patience * samplesPerSecond)) {}

float Ducking::Gain::at(std::size_t sample) const {
    return std::clamp(m_gain + m_change * float(sample), m_softest, 1.0F);
}

void Ducking::Gain::goOn(std::size_t samples, bool isSpoken) {
    m_gain = at(samples);
    if (isSpoken) m_wait = m_patience;
    m_change = m_wait > 0 ? -m_fall : m_rise;
    m_wait -= std::min(m_wait, samples);
}

}  // namespace marovell
