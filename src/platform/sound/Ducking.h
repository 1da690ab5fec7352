#pragma once

#include <array>
#include <cstddef>
#include <span>

namespace marovell {

// Has the music step back while somebody speaks, and for a moment longer. The mixer never hands out the music alone, so
// the whole mix is turned down, and what plays on its channels is turned up by as much before.
class Ducking {
public:
    static constexpr int channels = 32;

    // The next piece of what a channel adds to the mix: left and right in turn.
    void keep(int channel, std::span<float> samples, bool isSpeech);
    // The mix with all these pieces in it.
    void duck(std::span<float> mix);

private:
    float gainAt(std::size_t sample) const;

    float m_gain = 1, m_change = 0;  // at the mix's begin, and with each sample
    bool m_isSpoken = false;
    std::size_t m_wait = 0;                      // how long the music still stays back
    std::array<std::size_t, channels> m_kept{};  // how far each channel is in the mix
};

}  // namespace marovell
