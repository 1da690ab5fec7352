#pragma once

#include "pack/sound/Wave.h"

namespace marovell::pack {

// The hall in which music is played: first the walls answer one by one, from both sides, and then everything at once.
// The music is a loop, so its end sounds on at its start. Gives what comes back.
Wave hallOf(const Wave& music);

}  // namespace marovell::pack
