#pragma once

#include "display/TextField.h"
#include "ui/clips/CClipEffect.h"

namespace marovell {

// A line in the loading screen's own letters: bold ones of the player's language, with a dark line around them.
std::shared_ptr<TextField> loadingText(double width, double height, double size, Color color);

// An animation that goes on as long as it is played. One that could not be loaded holds nobody up: nothing is seen.
std::shared_ptr<CClipEffect> loadingEffect(const char* name);

}  // namespace marovell
