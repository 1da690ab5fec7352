#pragma once

#include "support/TestWorld.h"
#include "tools/gallery/Gallery.h"

namespace marovell::gallery {

// The loading screen as it fills its bar, and its cover for each kind of game.
std::vector<Page> loadingPages();

// Loads what a web build takes from its host out of the pack.
void loadWebLook(TestWorld& world);

}  // namespace marovell::gallery
