#pragma once

#include <string>

#include "pack/sound/Wave.h"

namespace marovell::pack {

// The dealer says these words.
Wave speak(const std::string& words);

}  // namespace marovell::pack
