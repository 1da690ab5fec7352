#pragma once

#include <span>

namespace marovell {

// Moves a sound to the left or to the right. It stays as loud as it was, and as broad.
class Balance {
public:
    explicit Balance(double place = 0);  // from -1 to 1

    // Left and right in turn.
    void apply(std::span<float> samples) const;

private:
    float m_left, m_right;
};

}  // namespace marovell
