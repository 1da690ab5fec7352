#include "display/Stage.h"
#include "simulation/Habits.h"
#include "simulation/Simulation.h"

namespace marovell {
namespace {

// Deeper than a single press gets, and onto things that are no buttons.
void explore(Simulation& simulation, SimulatedPlayer& player) {
    for (int presses = simulation.random(25); presses > 0 && !player.wantsEnd(); --presses) {
        if (simulation.happens(0.2)) {
            player.tap({double(simulation.random(Stage::stageWidth)), double(simulation.random(Stage::stageHeight))});
        } else {
            simulation.pressAnything(player);
        }
        simulation.let(100ms * simulation.random(12));
    }
}

// For as long as a screen may be left alone.
void dawdle(Simulation& simulation, SimulatedPlayer& player) {
    const int minutes = simulation.random(15);
    simulation.story.tell(player.name(), "does nothing for " + std::to_string(minutes) + " minutes");
    simulation.let(1min * minutes);
}

void closeWindow(Simulation& simulation, SimulatedPlayer& player) {
    simulation.story.tell(player.name(), "closes the window");
    player.device().device.close();
}

}  // namespace

const Habits shell({
    .area = "shell",
    .pastimes = {[](Simulation&, SimulatedPlayer& player) { player.pressBack(); }, explore, explore, explore, dawdle,
                 closeWindow},
    .waysHome = {"NO"},
});

}  // namespace marovell
