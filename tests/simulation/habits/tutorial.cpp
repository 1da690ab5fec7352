/*
 * Sends a player through the tutorial, both along fixed errands and in a freer pastime. The
 * pastime first sets his account back in the service's records, then accepts the offer and presses
 * whatever lesson button it finds until a result shows or his time is up. Phone calls and mishaps
 * may come in between. The ways home name the buttons that lead out of the tutorial's dialogs.
 */
#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "service/economy/Situations.h"
#include "simulation/Habits.h"
#include "simulation/Mishaps.h"
#include "simulation/Simulation.h"

namespace marovell {
namespace {

// He may have done it before, but his account is told to have forgotten that.
void becomeNew(Simulation& simulation, SimulatedPlayer& player) {
    // Kept from before the sign-out, because stage has to be told whose account it sets back.
    const std::int64_t uid = player.uid();
    player.signOut();
    {
        const WorldScope scope(simulation.serviceWorld());
        economy::Situations::stage(simulation.service().economy(), uid, "welcome");
    }
    for (SimulatedPlayer& each : simulation.players()) calm(simulation, each);
    simulation.comeHome(player);
}

// At the hostess's table only what she points at can be pressed. His phone may ring there.
void learn(Simulation& simulation, SimulatedPlayer& player) {
    constexpr std::string_view lessons[] = {"next",
                                            "mainzone2",
                                            "bettingchip4",
                                            "BlackJack_Btn_Bet_Deal",
                                            "BlackJack_Btn_Bet_RebetDeal",
                                            "BlackJack_Btn_Bet_Double",
                                            "BlackJack_Btn_Bet_Hit",
                                            "BlackJack_Btn_Bet_Stand",
                                            "BlackJack_Btn_Bet_Change",
                                            "oSpecialChangeConfirmBtn"};
    if (!player.reach("settings")) return;
    becomeNew(simulation, player);
    // The three presses depend on one another, and the first that fails ends the visit without a
    // lesson.
    if (!player.press("rio") || !simulation.pressSoon(player, "accept") || !simulation.pressSoon(player, "firstJoin")) {
        return;
    }
    // The answer is ignored on purpose: if the notice hasn't come within 40 s the lessons begin
    // anyway, and "next" is among them.
    simulation.pressSoon(player, "tutorialnotice/next", 40s);
    // Half of the visits get ten minutes, enough to reach the result; the others break off after a
    // random number of seconds.
    const Duration end = simulation.loop.now() + (simulation.happens(0.5) ? 10min : 1s * simulation.random(100));
    while (simulation.loop.now() < end && !player.sees("roundresultpopupdata")) {
        simulation.census.add(Census::played, "lessons", simulation.pressOneOf(player, lessons));
        // Drawn on every turn of the loop: a call comes about once in 100 turns, a mishap about
        // once in 200.
        if (simulation.happens(0.01)) takeCall(simulation, player);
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
