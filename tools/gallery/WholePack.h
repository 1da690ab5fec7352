#pragma once

#include "resources/Pack.h"
#include "tools/gallery/Viewer.h"

namespace marovell::gallery {

void loadWholePack(TestWorld& world);

std::vector<std::string> loadedLayouts(const TestWorld& world);  // their names

// Puts a brass skin for scroll bars among the loaded pictures, and names it.
std::string scrollBarSkin();

// For viewers that show what is in the pack.
inline std::unique_ptr<TestWorld> makePackWorld() {
    return std::make_unique<PackWorld>();
}

}  // namespace marovell::gallery
