/*
 * Lets a simulated player open missions, wheels and events, and come to the game through links. A
 * link may start the game or reach a device on which it already runs, and the two take different
 * paths.
 */
#include "simulation/Habits.h"
#include "simulation/Simulation.h"

namespace marovell {
namespace {

// The tokens are those of the scene "links".
std::string anyLink(Simulation& simulation) {
    // A draw of 3 gives eventtoken=103. Tokens outside that scene's range would test something
    // else, so change both together.
    return "marovell://play?eventtoken=" + std::to_string(100 + simulation.random(5)) + "&eventtype=feed";
}

void startByLink(Simulation& simulation, SimulatedPlayer& player) {
    player.start({anyLink(simulation)});
}

void returnByLink(Simulation& simulation, SimulatedPlayer& player) {
    simulation.story.tell(player.name(), "returns by a link");
    player.device().device.launched({anyLink(simulation)});
}

void likeFanPage(Simulation& simulation, SimulatedPlayer& player) {
    // He returns from the fan page only if he has got there: without the button or the panel no
    // link is sent.
    if (!player.press("like") || !simulation.pressSoon(player, "fanpagelikedata/panel")) return;
    simulation.story.tell(player.name(), "returns from the fan page");
    player.device().device.launched({"marovell://play?fanpageEvent"});
}

}  // namespace

const Habits rewards({
    .area = "rewards",
    .errands = {{"mission", "skip", "missiondata/close"},
                {"wheel", "megawheeldata/spin", "Buy", "megawheeldata/spin", "collect"},
                {"event", "missioneventdata/close"},
                {"like", "fanpagelikedata/panel", "retire", "fanpagelikedata/close"}},
    .doors = {{"mission", "missiondata"}},
    .pastimes = {startByLink, returnByLink, likeFanPage, likeFanPage},
    .waysHome = {"collect", "dailywheeldata/spin", "megawheeldata/close", "weeklybonus/done", "ratedata/later",
                 "missiondata/close", "missioneventdata/close", "levelupdata/ok", "congratulationspopupuidata/ok",
                 "fanpageeventdata/close", "fanpagelikedata/close", "pushacceptdata/ok"},
});

}  // namespace marovell
