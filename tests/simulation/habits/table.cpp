// At a free-bet table, where he sits, bets and decides at random; and what must hold at any table.

#include "simulation/Habits.h"
#include "simulation/Simulation.h"
#include "simulation/TableWatch.h"

namespace marovell {
namespace {

constexpr std::string_view tableMoves[] = {"joinbtn1",
                                           "joinbtn2",
                                           "joinbtn3",
                                           "mainzone1",
                                           "mainzone2",
                                           "mainzone3",
                                           "pairzone1",
                                           "pairzone2",
                                           "pairzone3",
                                           "bettingchip2",
                                           "bettingchip3",
                                           "bettingchip4",
                                           "bettingchip5",
                                           "BlackJack_Btn_Chip_left",
                                           "BlackJack_Btn_Chip_right",
                                           "BlackJack_Btn_Bet_Clear",
                                           "BlackJack_Btn_Bet_Deal",
                                           "BlackJack_Btn_Bet_Deal",
                                           "BlackJack_Btn_Bet_Rebet",
                                           "BlackJack_Btn_Bet_RebetDeal",
                                           "BlackJack_Btn_Bet_Double",
                                           "BlackJack_Btn_Bet_Hit",
                                           "BlackJack_Btn_Bet_Stand",
                                           "BlackJack_Btn_Bet_DoubleDown",
                                           "BlackJack_Btn_Bet_Split",
                                           "BlackJack_Btn_Bet_Split",
                                           "BlackJack_Btn_Bet_Surrender",
                                           "accept",
                                           "decline",
                                           "checkbtn2",
                                           "BlackJack_Btn_emoticon_Btn03"};

void enterTable(Simulation& simulation, SimulatedPlayer& player) {
    if (player.press("free-bet") && simulation.pressSoon(player, "rookie")) simulation.let(5s);
}

void makeMove(Simulation& simulation, SimulatedPlayer& player) {
    if (simulation.happens(0.02)) return player.drag({500, 300}, {200, 0});
    if (simulation.happens(0.02)) return player.tap({500, 120}), player.tap({500, 120});
    if (simulation.happens(0.003) && player.press("BlackJack_Btn_StandUp"))
        simulation.pressSoon(player, "alert-yes", 1s);
    for (int tries = 0; tries < 8 && !player.press(simulation.oneOf(tableMoves));) ++tries;
}

// Whoever else is at a table plays along.
void playHands(Simulation& simulation, SimulatedPlayer& player) {
    if (!player.sees("table")) enterTable(simulation, player);
    const Duration end = simulation.loop.now() + 10s * simulation.random(12);
    while (simulation.loop.now() < end && player.sees("table")) {
        for (SimulatedPlayer& each : simulation.players()) {
            TableWatch::keep(simulation, each);
            if (each.isRunning() && each.sees("table")) makeMove(simulation, each);
        }
        if (simulation.happens(0.04)) simulation.meetsFate(player);
        simulation.let(100ms * simulation.random(10));
    }
}

}  // namespace

const Habits table({
    .area = "table",
    .pastimes = {playHands},
    .waysHome = {"BlackJack_Btn_game_back", "reloadingDlg/ok", "alert-yes", "BlackJack_Btn_emoticon"},
    .detains = {"reloadingDlg", "oCancelExit"},
    .check = [](Simulation& simulation, SimulatedPlayer& player) { return TableWatch::keep(simulation, player), ""; },
});

}  // namespace marovell
