#pragma once

#include <string>

namespace marovell {

// A table could not be entered, and the home screen is to try again or ask: the body of
// DIALOG_SHOW_ROUNDTOURNAMEN_REJOIN. It is sent before the player is sent home.
struct SRejoinNotice {
    std::string message = {};
    bool bSpinAndGo = false;
    int errorcode = 0;
};

}  // namespace marovell
