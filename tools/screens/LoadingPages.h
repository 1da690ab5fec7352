#pragma once

#include "tools/gallery/Gallery.h"

namespace marovell::gallery {

// The loading screen as it fills its bar, and its cover for each kind of game.
std::vector<Page> loadingPages();

}  // namespace marovell::gallery
