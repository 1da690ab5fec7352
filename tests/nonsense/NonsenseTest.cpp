#include <gtest/gtest.h>

#include "nonsense/Ordeal.h"

namespace marovell {
namespace {

class Nonsense : public testing::TestWithParam<int> {};

TEST_P(Nonsense, NeverCrashesTheTable) {
    Ordeal ordeal(GetParam());
    EXPECT_EQ(ordeal.run(40s), "");
    EXPECT_GT(ordeal.count().nonsense, 0);
}

INSTANTIATE_TEST_SUITE_P(EachKindOfTable, Nonsense, testing::Range(1, 5), testing::PrintToStringParamName());

}  // namespace
}  // namespace marovell
