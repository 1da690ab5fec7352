#include "platform/sound/Limiter.h"

#include <algorithm>
#include <cmath>

namespace marovell {

void Limiter::limit(std::span<float> samples) {
    constexpr float highest = 0.75F;          // speakers make higher tops of it, between the samples
    constexpr float recovery = 1.0F / 10000;  // a quarter of a second until it is as loud as before
    for (std::size_t i = 0; i + 1 < samples.size(); i += 2) {
        const float peak = std::max(std::abs(samples[i]), std::abs(samples[i + 1]));
        m_gain = std::min(m_gain + recovery, 1.0F);
        if (peak * m_gain > highest) m_gain = highest / peak;
        samples[i] *= m_gain;
        samples[i + 1] *= m_gain;
    }
}

}  // namespace marovell
