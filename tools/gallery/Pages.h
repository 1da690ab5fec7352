#pragma once

#include <array>
#include <memory>

#include "display/Container.h"

namespace marovell::gallery {

// What the engine can do, a page for each of its parts. A page fills the stage below its title.
std::shared_ptr<Container> nodesPage();
std::shared_ptr<Container> effectsPage();
std::shared_ptr<Container> dialogsPage();
std::shared_ptr<Container> motionPage();
std::shared_ptr<Container> touchPage();

struct Page {
    const char* name;
    std::shared_ptr<Container> (*make)();
};
inline constexpr Page pages[] = {
    {"nodes", nodesPage},
    {"effects", effectsPage},
    {"dialogs", dialogsPage},
    {"motion", motionPage},
    {"touch", touchPage},
};

}  // namespace marovell::gallery
