#include <gtest/gtest.h>

#include <thread>

#include "simulation/Regular.h"
#include "simulation/Seed.h"

namespace marovell {
namespace {

TEST(Simulation, EachSeedLeadsThePlayersIntoTheGameAndRepeatsExactly) {
    Census census;
    EXPECT_TRUE(Seed::runMany(1, 16, std::max(1u, std::thread::hardware_concurrency()), census, true));
    EXPECT_GT(census.count(Census::played, "hands"), 0);
}

TEST(Simulation, NothingStaysOfAGameThatWasLeft) {
    EXPECT_EQ(Regular().growthOfAGame(), 0);
}

TEST(Simulation, NothingStaysOfATableThatWasLeft) {
    EXPECT_EQ(Regular().visitTables(10), "");
}

TEST(Simulation, NothingStaysOfAScreenThatWasClosed) {
    EXPECT_EQ(Regular().repeatErrands(), "");
}

}  // namespace
}  // namespace marovell
