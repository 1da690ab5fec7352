#include "platform/sound/Ducking.h"

#include <algorithm>
#include <utility>

namespace marovell {

namespace {

constexpr float steppedBack = 0.5F;  // 6 dB softer
constexpr float samplesPerSecond = 2 * 44100;
constexpr float fall = (1 - steppedBack) / (0.12F * samplesPerSecond);
constexpr float rise = (1 - steppedBack) / (1.2F * samplesPerSecond);

}  // namespace

void Ducking::keep(int channel, std::span<float> samples, bool isSpeech) {
    m_isSpoken |= isSpeech;
    std::size_t& at = m_kept.at(std::size_t(channel));
    for (float& sample : samples) sample /= gainAt(at++);
}

void Ducking::duck(std::span<float> mix) {
    for (std::size_t i = 0; i < mix.size(); ++i) mix[i] *= gainAt(i);
    m_gain = gainAt(mix.size());
    m_change = std::exchange(m_isSpoken, false) ? -fall : rise;
    m_kept.fill(0);
}

float Ducking::gainAt(std::size_t sample) const {
    return std::clamp(m_gain + m_change * float(sample), steppedBack, 1.0F);
}

}  // namespace marovell
