#include <gtest/gtest.h>

#include <thread>

#include "simulation/Regular.h"
#include "simulation/Seed.h"

namespace marovell {
namespace {

TEST(Simulation, EachSeedLeadsThePlayersIntoTheGame) {
    Census census;
    EXPECT_TRUE(Seed::runMany(1, 16, std::max(1u, std::thread::hardware_concurrency()), census));
    EXPECT_GT(census.count(Census::played, "hands"), 0);
}

TEST(Simulation, RepeatsExactly) {
    constexpr auto logs = Story::Detail::logs;
    for (Seed seed{1}; seed.number <= 2; ++seed.number) EXPECT_EQ(seed.story(logs), seed.story(logs));
}

TEST(Simulation, NothingStaysOfAGameThatWasLeft) {
    EXPECT_EQ(Regular().growthOfAGame(), 0);
}

TEST(Simulation, NothingStaysOfATableThatWasLeft) {
    EXPECT_EQ(Regular().visitTables(10), "");
}

}  // namespace
}  // namespace marovell
