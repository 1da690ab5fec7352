#pragma once

#include <fluidsynth.h>

#include <map>
#include <memory>
#include <mutex>

#include "pack/sound/Instruments.h"

namespace marovell::pack {

// Recorded instruments. Each tone is played by itself, so that it is the same whatever was played before.
class Soundfont {
public:
    struct Instrument {
        int program = 0;  // counted from 0
        int drum = 0;     // the key on which a drum lies; all others have a pitch
        double volume = 1;
        double release = 1;  // how many times as long as recorded it rings once it is let go
        double touch = 1;    // how much harder it is played than others
    };

    Soundfont();

    Samples play(const Instrument& instrument, const Tone& tone);

private:
    template <typename Type>
    using Handle = std::unique_ptr<Type, void (*)(Type*)>;

    int channelOf(const Instrument& instrument);
    void record(Samples& samples, double seconds);

    std::mutex m_mutex;
    const Handle<fluid_settings_t> m_settings;
    Handle<fluid_synth_t> m_synth;
    int m_font;
    std::map<int, int> m_channels;  // by program
};

}  // namespace marovell::pack
