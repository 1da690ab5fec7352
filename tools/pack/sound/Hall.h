#pragma once

#include "pack/sound/Wave.h"

namespace marovell::pack {

// The hall in which music is played: first the walls answer one by one, from both sides, and then everything at once.
// Gives what comes back, as long as the music is.
Wave hallOf(const Wave& music);

}  // namespace marovell::pack
