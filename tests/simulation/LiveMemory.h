#pragma once

#include <cstddef>

namespace marovell {

// How many objects this program has in memory now.
std::size_t liveObjects();

// How much of the heap is in use, also by libraries, but not by the databases, which a device has on its disk.
std::size_t liveBytes();

// Without this, much of a long run goes into getting back from the system what the last game has given to it.
void keepFreedMemory();

}  // namespace marovell
