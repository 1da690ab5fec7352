#include "simulation/Habits.h"

namespace marovell {

const Habits lobby({
    .area = "lobby",
    .errands = {{"free-bet", "rookie"},
                {"free-bet", "private", "gambler", "rookie"},
                {"free-bet", "newTable", "lobby/close"},
                {"spin-and-go", "rules", "rulebook/close", "lobby/close"},
                {"spin-and-go", "join1"},
                {"rio", "rules", "rulebook/close", "firstJoin"},
                {"oHomeRightBtn", "las-vegas", "finalJoin"}},
    .waysHome = {"rulebook/close", "lobby/close"},
});

}  // namespace marovell
