#include <gtest/gtest.h>

#include "simulation/Seed.h"
#include "simulation/Simulation.h"

namespace marovell {
namespace {

TEST(Simulation, EachSeedLeadsThePlayersIntoTheGame) {
    int failures = 0;
    for (Seed seed{1}; seed.number <= 300 && failures < 3; ++seed.number) {
        const std::string fault = seed.fault();
        if (fault.empty()) continue;
        ++failures;
        ADD_FAILURE() << "./test simulation --seed " << seed.number << "\n" << fault;
    }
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
