/*
 * Gives a simulated player two entries to choose behind the sign-in button, and the buttons that
 * clear the entrance.
 */
#include "simulation/Habits.h"

namespace marovell {

const Habits entrance({
    .area = "entrance",
    .errands = {{"sign-in-button", "100000000000001"}, {"sign-in-button", "100000000000002"}},
    .waysHome = {"alert-ok", "alert-close", "OK", "notice-button", "100000000000001", "Not now", "Cancel",
                 "guest-button"},
});

}  // namespace marovell
