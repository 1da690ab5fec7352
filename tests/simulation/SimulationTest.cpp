#include <gtest/gtest.h>

#include "simulation/Seed.h"
#include "simulation/Simulation.h"

namespace marovell {
namespace {

TEST(Simulation, EachSeedLeadsThePlayersIntoTheGame) {
    EXPECT_TRUE(Seed::runMany(1, 40));
}

TEST(Simulation, RepeatsExactly) {
    constexpr auto logs = Story::Detail::logs;
    for (Seed seed{1}; seed.number <= 5; ++seed.number) EXPECT_EQ(seed.story(logs), seed.story(logs));
}

TEST(Simulation, NothingStaysOfAGameThatWasLeft) {
    EXPECT_EQ(Simulation(1).growth(), 0);
}

}  // namespace
}  // namespace marovell
