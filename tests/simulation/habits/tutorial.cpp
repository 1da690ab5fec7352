#include "simulation/Habits.h"

namespace marovell {

// Who has accepted the offer can only go on to the table, and leaves from there.
const Habits tutorial({
    .area = "tutorial",
    .errands = {{"rio", "tutorialoffer/accept", "firstJoin", "tutorialnotice/next", "mainzone2", "mainzone2",
                 "BlackJack_Btn_Bet_Deal", "BlackJack_Btn_Bet_Stand"},
                {"rio", "tutorialoffer/decline", "tutorialleave/goBack", "firstJoin"},
                {"rio", "tutorialoffer/decline", "tutorialleave/leave", "firstJoin"}},
    .waysHome = {"tutorialfreebet/box", "tutorialrio/box", "tutorialreward/box", "tutorialleave/leave",
                 "tutorialoffer/decline", "tutorialnotice/next", "firstJoin"},
});

}  // namespace marovell
