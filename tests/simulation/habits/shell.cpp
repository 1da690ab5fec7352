#include "simulation/Habits.h"

namespace marovell {

const Habits shell({
    .area = "shell",
    .pastimes = {[](Simulation&, SimulatedPlayer& player) { player.pressBack(); }},
    .waysHome = {"NO"},
});

}  // namespace marovell
