#include "simulation/Habits.h"

namespace marovell {

const Habits rewards({
    .area = "rewards",
    .errands = {{"mission", "skip", "missiondata/close"},
                {"wheel", "megawheeldata/spin", "Buy", "megawheeldata/spin", "collect"},
                {"event", "missioneventdata/ok"},
                {"like", "fanpagelikedata/panel", "retire", "fanpagelikedata/close"}},
    .waysHome = {"collect", "dailywheeldata/spin", "megawheeldata/close", "weeklybonus/done", "ratedata/later",
                 "missiondata/close", "missioneventdata/ok", "levelupdata/ok", "congratulationspopupuidata/ok",
                 "fanpageeventdata/ok", "fanpagelikedata/close", "pushacceptdata/ok"},
});

}  // namespace marovell
