/*
 * Lets a simulated player at home collect his time bonus, page through the screen, drag the row of
 * cities or sign out.
 */
#include "simulation/Habits.h"

namespace marovell {

const Habits home({
    .area = "home",
    .errands = {{"timeBonus", "timeBonus"}, {"oHomeRightBtn", "oHomeRightBtn", "oHomeLeftBtn"}},
    .pastimes = {[](Simulation&, SimulatedPlayer& player) {
                     if (player.reach("settings")) player.signOut();
                 },
                 [](Simulation&, SimulatedPlayer& player) {
                     if (const auto row = player.reach("cities")) player.drag(*row, {-220, 0});
                 },
                 [](Simulation&, SimulatedPlayer& player) {
                     // A quick, slanted flick the other way, unlike the level drag above.
                     if (const auto row = player.reach("cities")) player.drag(*row, {260, 30}, 100ms);
                 }},
});

}  // namespace marovell
