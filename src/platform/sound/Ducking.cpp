#include "platform/sound/Ducking.h"

#include <algorithm>
#include <utility>

namespace marovell {

namespace {

constexpr float steppedBack = 0.63F;  // 4 dB softer
constexpr float samplesPerSecond = 2 * 44100;
constexpr float fall = (1 - steppedBack) / (0.12F * samplesPerSecond);
constexpr float rise = (1 - steppedBack) / (2 * samplesPerSecond);
constexpr auto patience = std::size_t(3 * samplesPerSecond);  // phrases often follow each other

}  // namespace

void Ducking::keep(int channel, std::span<float> samples, bool isSpeech) {
    m_isSpoken |= isSpeech;
    std::size_t& at = m_kept.at(std::size_t(channel));
    for (float& sample : samples) sample /= gainAt(at++);
}

void Ducking::duck(std::span<float> mix) {
    for (std::size_t i = 0; i < mix.size(); ++i) mix[i] *= gainAt(i);
    m_gain = gainAt(mix.size());
    if (std::exchange(m_isSpoken, false)) m_wait = patience;
    m_change = m_wait > 0 ? -fall : rise;
    m_wait -= std::min(m_wait, mix.size());
    m_kept.fill(0);
}

float Ducking::gainAt(std::size_t sample) const {
    return std::clamp(m_gain + m_change * float(sample), steppedBack, 1.0F);
}

}  // namespace marovell
