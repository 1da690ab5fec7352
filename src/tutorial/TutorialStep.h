#pragma once

namespace marovell {

// What the hostess can say: notices at a table, and popups on the home screen.
struct TutorialStep {
    static constexpr int STEP_START = 1, STEP_MATCH = 2, STEP_POSITION = 3, STEP_BEGIN = 4, STEP_ELIMIMATION = 5,
                         STEP_RTM = 6, STEP_FREEBET = 7, STEP_RTM_START = 8, STEP_REWARD = 9;
};

}  // namespace marovell
