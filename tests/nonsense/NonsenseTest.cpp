/*
 * Runs an Ordeal for each seed from 1 to 8 and expects no faults, and some nonsense sent, without
 * which the run would prove nothing.
 */
#include <gtest/gtest.h>

#include "nonsense/Ordeal.h"

namespace marovell {
namespace {

class Nonsense : public testing::TestWithParam<int> {};

TEST_P(Nonsense, NeverCrashesTheGame) {
    Ordeal ordeal(GetParam());
    EXPECT_EQ(ordeal.run(40s), "");
    EXPECT_GT(ordeal.count().nonsense, 0);
}

INSTANTIATE_TEST_SUITE_P(HomeAndEachKindOfTable, Nonsense, testing::Range(1, 9), testing::PrintToStringParamName());

}  // namespace
}  // namespace marovell
