#pragma once

#include <string>

namespace marovell {

// Where the player is: the body of MAIN_SET_USER_LOCATION.
struct SUserLocation {
    std::string stage;      // SDefine::STAGE_...
    std::string tuid = {};  // his table
};

}  // namespace marovell
