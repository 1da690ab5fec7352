#pragma once

#include <string>

#include "pack/sound/Wave.h"

namespace marovell::pack {

// What is asked of an instrument. Those without a pitch of their own take it as a part of the usual one: 2 is an octave
// higher.
struct Tone {
    double pitch = 0;     // in Hertz; 0 is the instrument's own
    double goal = 0;      // where the pitch goes; 0 is where it is
    double length = 0;    // in seconds; 0 is as long as it sounds by itself
    unsigned chance = 1;  // what is a little different each time
    double touch = 1;     // how hard it is played, which changes its colour but not its loudness
};

// Plays one tone. Raises an error that lists the instruments when there is none of the name.
Samples play(const std::string& instrument, const Tone& tone);

// "A4" is 440, "Bb3" and "C#5" are others; a number is a pitch in Hertz. Raises an error when it is neither.
double pitchOf(const std::string& note);

}  // namespace marovell::pack
