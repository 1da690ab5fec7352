#include "platform/sound/Balance.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace marovell {

Balance::Balance(double place) {
    const double angle = (1 + std::clamp(place, -1.0, 1.0)) * std::numbers::pi / 4;
    m_left = float(std::numbers::sqrt2 * std::cos(angle));
    m_right = float(std::numbers::sqrt2 * std::sin(angle));
}

void Balance::apply(std::span<float> samples) const {
    for (std::size_t i = 0; i + 1 < samples.size(); i += 2) {
        samples[i] *= m_left;
        samples[i + 1] *= m_right;
    }
}

}  // namespace marovell
