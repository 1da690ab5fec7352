#pragma once

#include <fluidsynth.h>

#include <memory>
#include <mutex>

#include "pack/sound/Instruments.h"

namespace marovell::pack {

// A recorded instrument. Each tone is played by itself, so that it is the same whatever was played before.
class Soundfont {
public:
    struct Instrument {
        int program = 0;  // counted from 0
        int drum = 0;     // the key on which a drum lies; all others have a pitch
        double volume = 1;
        double release = 1;  // how many times as long as recorded it rings once it is let go
        double touch = 1;    // how much harder it is played than others
    };

    explicit Soundfont(const Instrument& instrument);

    Samples play(const Tone& tone);

private:
    template <typename Type>
    using Handle = std::unique_ptr<Type, void (*)(Type*)>;

    void open();
    void record(Samples& samples, double seconds);

    const Instrument m_instrument;
    std::mutex m_mutex;
    const Handle<fluid_settings_t> m_settings;
    Handle<fluid_synth_t> m_synth;  // none before the first tone
};

}  // namespace marovell::pack
