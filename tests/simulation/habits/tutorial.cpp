#include "simulation/Habits.h"
#include "simulation/Simulation.h"

namespace marovell {
namespace {

// At the hostess's table only what she points at can be pressed.
void learn(Simulation& simulation, SimulatedPlayer& player) {
    constexpr std::string_view lessons[] = {"tutorialoffer/accept",
                                            "firstJoin",
                                            "tutorialnotice/next",
                                            "bettingchip4",
                                            "mainzone2",
                                            "BlackJack_Btn_Bet_Deal",
                                            "BlackJack_Btn_Bet_RebetDeal",
                                            "BlackJack_Btn_Bet_Double",
                                            "BlackJack_Btn_Bet_Hit",
                                            "BlackJack_Btn_Bet_Stand",
                                            "BlackJack_Btn_Bet_DoubleDown",
                                            "BlackJack_Btn_Bet_Split"};
    if (!player.press("rio")) return;
    if (!simulation.pressSoon(player, "tutorialoffer/accept", 2s)) return;
    const Duration end = simulation.loop.now() + (simulation.happens(0.5) ? 10min : 1s * simulation.random(100));
    while (simulation.loop.now() < end && !player.sees("roundresultpopupdata")) {
        simulation.pressOneOf(player, lessons);
        if (simulation.happens(0.005)) simulation.meetsFate(player);
        simulation.let(100ms * simulation.random(20));
    }
}

}  // namespace

// Whoever has accepted the offer can only go on to the table, and leaves from there.
const Habits tutorial({
    .area = "tutorial",
    .errands = {{"rio", "tutorialoffer/accept", "firstJoin", "tutorialnotice/next", "mainzone2", "mainzone2",
                 "BlackJack_Btn_Bet_Deal", "BlackJack_Btn_Bet_Stand"},
                {"rio", "tutorialoffer/decline", "tutorialleave/goBack", "firstJoin"},
                {"rio", "tutorialoffer/decline", "tutorialleave/leave", "firstJoin"}},
    .pastimes = {learn},
    .waysHome = {"tutorialfreebet/box", "tutorialrio/box", "tutorialreward/box", "tutorialleave/leave",
                 "tutorialoffer/decline", "tutorialnotice/next", "firstJoin"},
});

}  // namespace marovell
