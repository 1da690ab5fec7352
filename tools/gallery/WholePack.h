#pragma once

#include <string>
#include <vector>

#include "tests/resources/Pack.h"
#include "tools/gallery/Viewer.h"

namespace marovell::gallery {

// Loads everything that the pack has, and names its files of a type, such as "uidata" for layouts.
std::vector<std::string> loadWholePack(TestWorld& world, std::string_view type = {});

// For viewers that show what is in the pack.
inline std::unique_ptr<TestWorld> makePackWorld() {
    return std::make_unique<PackWorld>();
}

}  // namespace marovell::gallery
