#pragma once

#include <string>

namespace marovell {

// How far the player has come with a tutorial: the body of TYPE_EVENT_TUTORIAL_COMPLETE.
struct STutorialReport {
    std::string type;  // CTutorialInfoManager::TUTORIAL_TYPE_...
    int msg = 0;       // its new status
};

}  // namespace marovell
