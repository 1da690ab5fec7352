#pragma once

#include <functional>

#include "display/Texture.h"
#include "platform/Owner.h"

namespace marovell {

// What the loading screen needs from the game's shell.
struct SLoadingShell {
    TexturePtr background;                                     // the picture of the sign-in screen
    Task GLSConnect;                                           // begins to sign in at the servers
    std::function<bool()> IsSpinAndGo = [] { return false; };  // whether the table that the player enters is one
    Task home = {};                                            // after each load that was asked for
    bool isHalloween = false;                                  // its promotion is on
};

}  // namespace marovell
