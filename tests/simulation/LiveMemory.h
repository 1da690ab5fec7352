#pragma once

#include <cstddef>

namespace marovell {

// How many objects this program has in memory now.
std::size_t liveObjects();

}  // namespace marovell
