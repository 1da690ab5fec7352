#pragma once

#include "pack/sound/Instruments.h"

namespace marovell::pack::synthesis {

// The instruments that are worked out instead of recorded. No two of their strokes are alike, as no two chips are.
Samples slide(const Tone&);  // a card over felt
Samples card(const Tone&);   // comes to lie
Samples flick(const Tone&);  // its edge slips off a finger
Samples felt(const Tone&);   // takes a soft blow
Samples chip(const Tone&);   // of clay, on another
Samples coin(const Tone&);
Samples tone(const Tone&);   // a pure one that may glide
Samples wind(const Tone&);   // air that rushes past
Samples gut(const Tone&);    // a string of it, plucked each time at another place
Samples sweep(const Tone&);  // a brush in a circle on the snare

}  // namespace marovell::pack::synthesis
