#pragma once

#include <span>

namespace marovell {

// Turns a mix down for as long as it is louder than speakers can play. Without it the tops would be cut off, which
// crackles.
class Limiter {
public:
    // The samples of a piece of sound, left and right in turn.
    void limit(std::span<float> samples);

private:
    float m_gain = 1;
};

}  // namespace marovell
