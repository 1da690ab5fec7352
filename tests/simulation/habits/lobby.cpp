/*
 * Lets a simulated player open lobbies, read their rules and join tables from them, at times with
 * hardly any chips, so that what he can't afford gets tried too.
 */
#include "service/rules/Money.h"
#include "simulation/Habits.h"
#include "simulation/Mishaps.h"
#include "simulation/Simulation.h"

namespace marovell {
namespace {

// A player with few chips finds much that he can't afford.
void loseFortune(Simulation& simulation, SimulatedPlayer& player) {
    if (!player.reach("settings")) return;
    // Gives the difference to the wanted sum: with 200K in the wallet and 7 drawn it is -193K,
    // which leaves 7K.
    give(simulation, player.uid(), simulation.random(50) * 1_K - simulation.wallet(player));
}

}  // namespace

const Habits lobby({
    .area = "lobby",
    .errands = {{"free-bet", "rookie"},
                {"free-bet", "private", "gambler", "rookie"},
                {"free-bet", "newTable", "lobby/close"},
                {"spin-and-go", "rules", "rulebook/close", "lobby/close"},
                {"spin-and-go", "join1"},
                {"macau", "macau", "lobby/close", "sydney", "sydney", "lobby/close"},  // the first press moves the row
                {"rio", "rules", "rulebook/close", "firstJoin"},
                {"oHomeRightBtn", "las-vegas", "finalJoin"}},
    .doors = {{"free-bet", "lobby"}, {"spin-and-go", "lobby"}},
    .pastimes = {loseFortune},
    .waysHome = {"rulebook/close", "lobby/close"},
});

}  // namespace marovell
