#pragma once

#include "platform/storage/ProjectFolders.h"
#include "support/TestWorld.h"

namespace marovell {

// A test's world in which the resource pack lies, as beside the program.
struct PackedWorld : TestWorld {
    explicit PackedWorld(std::uint64_t seed = 1) : TestWorld(seed) { files.programFolder = packFolder(); }
};

}  // namespace marovell
