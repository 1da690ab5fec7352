// At a free-bet table, where he sits, bets and decides at random; and what must hold at any table.

#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "service/rules/Money.h"
#include "simulation/Habits.h"
#include "simulation/Mishaps.h"
#include "simulation/Simulation.h"
#include "simulation/TableWatch.h"

namespace marovell {
namespace {

// Seats to take and places to bet on. They are pressed only when no decision is open, and then not
// each time.
constexpr std::string_view boxes[] = {"joinbtn1", "joinbtn2", "joinbtn3", "mainzone1", "mainzone2", "mainzone3"};
constexpr std::string_view whims[] = {"pairzone1",
                                      "pairzone2",
                                      "pairzone3",
                                      "bettingchip2",
                                      "bettingchip3",
                                      "bettingchip4",
                                      "bettingchip5",
                                      "BlackJack_Btn_Chip_left",
                                      "BlackJack_Btn_Chip_right",
                                      "BlackJack_Btn_Bet_Clear",
                                      "BlackJack_Btn_Bet_Rebet",
                                      "BlackJack_Btn_Bet_Double",
                                      "checkbtn2",
                                      "oCancelExit",
                                      "BlackJack_Btn_emoticon_Btn03",
                                      "forPlayers",
                                      "pair",
                                      "send",
                                      "mainzone1",
                                      "mainzone2",
                                      "mainzone3"};
constexpr std::string_view decisions[] = {"BlackJack_Btn_Bet_Deal",
                                          "BlackJack_Btn_Bet_RebetDeal",
                                          "BlackJack_Btn_Bet_Hit",
                                          "BlackJack_Btn_Bet_Stand",
                                          "BlackJack_Btn_Bet_DoubleDown",
                                          "BlackJack_Btn_Bet_Split",
                                          "BlackJack_Btn_Bet_Surrender",
                                          "accept",
                                          "decline"};
// Rookie stands twice among four, so an even draw takes it half of the time.
constexpr std::string_view tables[] = {"rookie", "rookie", "gambler", "master"};

// Any press may fail on the way, so there is no promise that he sits at a table afterwards;
// playHands finds out by itself.
void enterTable(Simulation& simulation, SimulatedPlayer& player) {
    simulation.headHome(player);
    if (!player.reach("free-bet")) return;
    // Comes before he opens the lobby, so that a lack of chips doesn't keep him from a table.
    give(simulation, player.uid(), 1_M);
    player.press("free-bet");
    if (simulation.happens(0.6)) simulation.pressSoon(player, "private", 2s);
    if (player.press(simulation.oneOf(tables)) && simulation.happens(0.5)) simulation.let(1s);
    // If the lobby is still open, the table drawn has not let him in, and the rookies' table is
    // tried instead.
    if (player.sees("lobby")) simulation.pressSoon(player, "rookie", 2s);
    if (simulation.happens(0.05)) takeCall(simulation, player);
    simulation.let(3s);
}

// The draws follow one another: a tenth are drags, a tenth of the rest, 9 in 100, are double taps,
// and so on. Standing up doesn't return, so a fumble or a whim follows it even when he has
// confirmed.
void doSomethingOdd(Simulation& simulation, SimulatedPlayer& player) {
    if (simulation.happens(0.1)) return player.drag({500, 300}, {200, 0});
    if (simulation.happens(0.1)) return player.tap({500, 120}), player.tap({500, 120});
    if (simulation.happens(0.01) && player.press("BlackJack_Btn_StandUp")) {
        simulation.pressSoon(player, "alert-yes", 1s);
    }
    if (simulation.happens(0.2)) return simulation.fumble(player);
    simulation.pressOneOf(player, whims);
}

// False when he has found nothing to do. A box is the last resort, or he would bet for ever.
bool makeMove(Simulation& simulation, SimulatedPlayer& player) {
    // Returns false though something was done, so that oddities alone don't keep playHands going.
    if (simulation.happens(0.08)) return doSomethingOdd(simulation, player), false;
    return simulation.pressOneOf(player, decisions) ||
           (simulation.happens(0.3) && simulation.pressOneOf(player, boxes));
}

// Whoever else is at a table plays along. He leaves off when there has been nothing to do for a while.
void playHands(Simulation& simulation, SimulatedPlayer& player) {
    constexpr Duration boredom = 40s;
    if (!player.sees("table")) enterTable(simulation, player);
    TableWatch::keep(simulation, player);
    // Half of the visits are drawn from up to 2 minutes, the others from up to 40.
    const Duration end = simulation.loop.now() + 1s * simulation.random(simulation.happens(0.5) ? 120 : 2400);
    // The limit is worked out anew on each pass: with the last move at 100s and the end at 500s he
    // leaves off at 140s, unless he moves before that.
    for (Duration lastMove = simulation.loop.now(); simulation.loop.now() < std::min(end, lastMove + boredom);) {
        for (SimulatedPlayer& each : simulation.players()) {
            TableWatch::keep(simulation, each);
            const bool hasMoved = TableWatch::isAtTable(each) && makeMove(simulation, each);
            // Only his own moves count against his boredom. Otherwise a busy neighbour would keep
            // him at a table where he has nothing to do.
            if (hasMoved && &each == &player) lastMove = simulation.loop.now();
        }
        simulation.temptFate(player);
        simulation.let(100ms * simulation.random(20));
        // He may have stood up or been sent away in the meantime, and he isn't brought back within
        // this visit.
        if (!TableWatch::isAtTable(player)) return;
    }
}

// With one bet in his pocket he sits down at a table for the rich, and may want to sit down there again afterwards.
void riskLastChips(Simulation& simulation, SimulatedPlayer& player) {
    constexpr int mastersTable = 300, level = 12;
    constexpr std::int64_t leastBet = 100_K;
    constexpr std::string_view moves[] = {"mainzone2", "BlackJack_Btn_Bet_Deal", "BlackJack_Btn_Bet_Stand", "joinbtn2"};
    simulation.headHome(player);
    if (!player.reach("settings")) return;
    {
        // The block ends the scope, so that the service's world is left again before the player
        // acts.
        const WorldScope scope(simulation.serviceWorld());
        simulation.service().economy().levels.raise(player.uid(), level);
    }
    // Brings the wallet to exactly one least bet: 40K gets 60K more, and 1M gets -900K. Whatever
    // he stakes is then his last.
    give(simulation, player.uid(), leastBet - simulation.wallet(player));
    simulation.let(1s);
    player.setOutFor(mastersTable);
    if (simulation.happens(0.3)) takeCall(simulation, player);
    simulation.let(4s);
    // Without a table in sight this ends at once, so a failed journey needs no check of its own.
    for (const Duration end = simulation.loop.now() + 2min; simulation.loop.now() < end && player.sees("table");) {
        // An offer is closed first, as it may lie over the table. A second is let pass here only
        // if there was nothing to press.
        if (!player.press("specialofferdata/close") && !simulation.pressOneOf(player, moves)) simulation.let(1s);
    }
}

}  // namespace

// The check gives back an empty text whatever the watch finds, so a caller learns nothing from its
// result.
const Habits table({
    .area = "table",
    .pastimes = {playHands, riskLastChips},
    .waysHome = {"BlackJack_Btn_game_back", "reloadingDlg/ok", "alert-yes", "BlackJack_Btn_emoticon", "cardpanel/send"},
    .detains = {"reloadingDlg", "oCancelExit"},
    .check = [](Simulation& simulation, SimulatedPlayer& player) { return TableWatch::keep(simulation, player), ""; },
});

}  // namespace marovell
