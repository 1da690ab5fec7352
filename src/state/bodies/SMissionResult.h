#pragma once

#include <string>

namespace marovell {

// A mission is achieved: the body of DIALOG_SHOW_MISSIONCOMPLETERESULT.
struct SMissionResult {
    std::string strPrizeMoney;
    std::string strMissionDescription;
    bool daily = false;  // else the week's
};

}  // namespace marovell
