#pragma once

#include <string>

#include "pack/sound/Wave.h"

namespace marovell::pack {

// What players do with a tone while it sounds.
struct Expression {
    double vibrato = 0;  // how far the pitch swings once a tone has stood for a moment, in cents
    double tremolo = 0;  // how much softer it gets at each turn of a vibraphone's fans
    int players = 1;     // side by side, each with a pitch and a moment of his own
    double width = 0;    // how far apart they sit, or how far an instrument's low keys lie from its high ones
    bool binds = false;  // tones that follow each other are one breath or one bow

    // As the instrument's players do it by themselves.
    static const Expression& of(const std::string& instrument);
};

// Where a tone comes from when it is bound to the last one, or when it is slid into.
struct Approach {
    double cents = 0;
    bool isBound = false;
};

// The tone as a player with this number plays it.
Samples express(const Samples& tone, const Expression& expression, const Approach& approach, unsigned chance);

}  // namespace marovell::pack
