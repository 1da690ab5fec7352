#pragma once

namespace marovell {

// The numbers that DIALOG_SHOW_EVENTMISSION has as its body: what the popup of that event tells.
struct EventMissionFace {
    static constexpr int EVENTMISSION_ALERT = 1, EVENTMISSION_COMPLETE = 2;
    static constexpr int LEVEL = 3;  // which completes it
};

}  // namespace marovell
