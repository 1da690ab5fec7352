#pragma once

#include <string>

namespace marovell {

// How far the player is with a mission: the body of TYPE_EVENT_LOBBY_MISSIONACHIEVE.
struct SMissionNotice {
    static constexpr int TYPE_COMPLETE = 1, TYPE_IN_PROGRESS = 2;

    int type = 0;
    std::string msg;
};

}  // namespace marovell
