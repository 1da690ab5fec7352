#pragma once

#include <string>

#include "pack/sound/Wave.h"

namespace marovell::pack {

// The MP3 file of a wave. It tells players where the sound really begins and ends, so that loops have no gap.
std::string encodeMp3(const Wave& wave);

}  // namespace marovell::pack
