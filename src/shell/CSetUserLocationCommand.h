#pragma once

#include "mvc/Command.h"

namespace marovell {

// Notes the stage as the player's current one.
class CSetUserLocationCommand : public Command {
public:
    void execute(const Notification& notification) override;
};

}  // namespace marovell
