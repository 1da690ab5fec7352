#include "simulation/Habits.h"

namespace marovell {

const Habits leagues({
    .area = "league",
    .errands = {{"leagueHandle", "leagueInfo", "prizeTab", "closeInformation"},
                {"leagueRight", "leaguePin", "leagueHandle"},
                {"top100", "tournamentTab", "nextCity", "toLastWeek", "questions", "top100questions/close"}},
    .pastimes = {[](Simulation&, SimulatedPlayer& player) {
        if (const auto slot = player.reach("ownSlot")) player.drag(*slot, {-160, 0});
    }},
    .waysHome = {"closeInformation", "leaguenotice/close", "leagueresult/close", "top100questions/close",
                 "top100list/close"},
    .detains = {"leaguechange"},
});

}  // namespace marovell
