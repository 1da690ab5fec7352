#pragma once

#include <string>

#include "pack/sound/Wave.h"

namespace marovell::pack {

// The dealer says these words. Her voice is modelled on a recorded speaker: short words, such as "hit" and "split",
// are told apart more easily than those of a voice made of rules, such as espeak-ng's.
Wave speak(const std::string& words);

}  // namespace marovell::pack
