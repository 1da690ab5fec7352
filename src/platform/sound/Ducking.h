#pragma once

#include <array>
#include <atomic>
#include <cstddef>
#include <span>

namespace marovell {

// Has the music step back while somebody speaks, and for a while longer. Everything else steps back less, and only
// meanwhile. The mixer never hands out the music alone, so the whole mix is turned down, and what plays on its channels
// is turned up before.
class Ducking {
public:
    static constexpr int channels = 32;

    // The next piece of what a channel adds to the mix: left and right in turn.
    void keep(int channel, std::span<float> samples, bool isSpeech);
    // The mix with all these pieces in it.
    void duck(std::span<float> mix);
    // Another piece of music begins, which steps back only for what is said from then on. Any thread may tell it.
    void beginMusic() { m_isNewMusic = true; }

private:
    void begin();

    struct Manner {
        float decibels;
        float fall, rise;  // how many seconds it takes to step back, and to return
        float patience;    // how many it waits for the next phrase
    };

    class Gain {
    public:
        explicit Gain(Manner manner);

        float at(std::size_t sample) const;
        void goOn(std::size_t samples, bool isSpoken);

    private:
        float m_softest, m_fall, m_rise;  // with each sample
        std::size_t m_patience, m_wait = 0;
        float m_gain = 1, m_change = 0;  // at the mix's begin, and with each sample
    };

    static constexpr Manner ofMusic{.decibels = 5, .fall = 0.2F, .rise = 2, .patience = 21};
    Gain m_music{ofMusic};
    Gain m_effects{{.decibels = 4.5F, .fall = 0.05F, .rise = 0.5F, .patience = 0.1F}};
    bool m_hasBegun = false;
    bool m_isSpoken = false, m_wasSpoken = false;  // in this mix, and in the last
    bool m_isOldPhrase = false;                    // it began before the music did
    std::atomic<bool> m_isNewMusic = false;
    std::array<std::size_t, channels> m_kept{};  // how far each channel is in the mix
};

}  // namespace marovell
