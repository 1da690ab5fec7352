#include <gtest/gtest.h>

#include "simulation/Seed.h"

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
    for (Seed seed{1}; seed.number <= 10; ++seed.number) EXPECT_EQ(seed.story(), seed.story());
}

}  // namespace
}  // namespace marovell
