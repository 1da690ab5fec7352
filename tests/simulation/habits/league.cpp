/*
 * Lets a simulated player look through the league and its ranking, and puts him into a league by
 * staging it in the service's records. Staging needs him signed out, so that his next sign-in
 * meets the outcome.
 */
#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "service/economy/Situations.h"
#include "simulation/Habits.h"
#include "simulation/Simulation.h"

namespace marovell {
namespace {

// Nobody plays long enough to get there by himself. His next sign-in is the morning after a day in the league.
void joinLeague(Simulation& simulation, SimulatedPlayer& player) {
    constexpr const char* days[] = {"league-up", "league-down", "league-stay", "league-race", "league-star"};
    if (!player.reach("settings")) return;
    // Read while he is still signed in, because the staging below happens after he has left.
    const std::int64_t uid = player.uid();
    player.signOut();
    const WorldScope scope(simulation.serviceWorld());
    economy::Situations::stage(simulation.service().economy(), uid, simulation.oneOf(days));
}

void scrollRanking(Simulation&, SimulatedPlayer& player) {
    // Does nothing where his own slot can't be reached.
    if (const auto slot = player.reach("ownSlot")) player.drag(*slot, {-160, 0});
}

}  // namespace

const Habits leagues({
    .area = "league",
    .errands = {{"leagueInfo", "prizeTab", "closeInformation"},
                {"leagueRight", "leaguePin", "leagueHandle", "leagueHandle"},
                {"top100", "tournamentTab", "nextCity", "toLastWeek", "questions", "top100questions/close"}},
    .doors = {{"top100", "top100list"}},
    .pastimes = {joinLeague, scrollRanking},
    .waysHome = {"closeInformation", "leaguenotice/close", "leagueresult/close", "top100questions/close",
                 "top100list/close"},
    .detains = {"leaguechange"},
});

}  // namespace marovell
