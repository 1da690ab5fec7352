#pragma once

#include <string>

#include "mvc/Command.h"

namespace marovell {

// Where the player is: the body of MAIN_SET_USER_LOCATION.
struct SUserLocation {
    std::string stage;  // SDefine::STAGE_...
    std::string tuid;   // his table
};

// Notes the stage as the player's current one.
class CSetUserLocationCommand : public Command {
public:
    void execute(const Notification& notification) override;
};

}  // namespace marovell
