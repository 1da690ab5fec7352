#pragma once

#include "tools/gallery/Gallery.h"

namespace marovell::gallery {

// An alert of each type.
std::vector<Page> alertPages();

}  // namespace marovell::gallery
