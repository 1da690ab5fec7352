#include "simulation/Habits.h"

namespace marovell {

const Habits tournament({
    .area = "tournament",
    .waysHome = {"pendentCongratulationsdata/ok", "roundresultpopupdata/close", "spinandgoresult/close",
                 "oMatchingCancel"},
    .detains = {"oRoundLoadingMc"},
});

}  // namespace marovell
