/*
 * Checks how a money text runs from one amount to the next in steps of 30 ms of simulated time.
 * Amounts are given in hundredths of what is shown, so 100'000'000 reads 1,000,000. The counter
 * keeps its amount between calls, so the checks within a test build on one another.
 */
#include <gtest/gtest.h>

#include "support/TestWorld.h"
#include "ui/money/CStageMoneyChange.h"

namespace marovell {
namespace {

struct MoneyCountTest : testing::Test {
    MoneyCountTest() {
        counter.m_oCompleteCallBack = {world, [this] { ++ends; }};
    }

    // The texts after so many steps.
    std::string after(int steps) {
        world.loop.advance(steps * 30ms);
        return text->text();
    }

    TestWorld world;
    std::shared_ptr<TextField> text = std::make_shared<TextField>(200, 30, "0");
    CStageMoneyChange counter;
    int ends = 0;
};

TEST_F(MoneyCountTest, RunsToItsGoalInThirtySteps) {
    // Upwards a step is the goal over 30, rounded down: 3'333'333. Thirty of them make 99'999'990,
    // shown as 999,999, and one more step sets the goal itself.
    counter.IncreaseMoney(100'000'000, text);
    EXPECT_EQ(after(1), "  33,333");
    EXPECT_EQ(after(29), "  999,999");
    EXPECT_EQ(ends, 0);
    EXPECT_EQ(after(1), "  1,000,000");
    EXPECT_EQ(ends, 1);

    // The next one goes on from there.
    counter.IncreaseMoney(150'000'000, text);
    // The step comes from the goal and not from the distance: 150'000'000 / 30 = 5'000'000, so the
    // missing 50'000'000 take ten steps.
    EXPECT_EQ(after(1), "  1,050,000");
    EXPECT_EQ(after(9), "  1,500,000");
    EXPECT_EQ(ends, 2);
    counter.IncreaseMoney(0, text);
    EXPECT_EQ(ends, 3);
    EXPECT_EQ(after(1), "  1,500,000");
}

TEST_F(MoneyCountTest, TakesNoLongerOnASlowDevice) {
    world.loop.turnTakes = 200ms;
    counter.IncreaseMoney(100'000'000, text);
    world.loop.advance(1s);
    EXPECT_EQ(text->text(), "  1,000,000");
}

TEST_F(MoneyCountTest, CountsDownFromAGivenAmount) {
    counter.showCurrencyMark(false);
    counter.SetInitialMoney(50'000, text.get());
    EXPECT_EQ(text->text(), "500");
    // Downwards the distance is divided: 30'000 / 30 = 1'000, shown as 10.
    counter.IncreaseMoney(20'000, text);
    EXPECT_EQ(after(1), "490");
    EXPECT_EQ(after(28), "210");
    EXPECT_EQ(after(1), "200");
}

TEST_F(MoneyCountTest, FinishesACountBeforeTheNext) {
    counter.IncreaseMoney(3000, text);
    after(3);
    counter.IncreaseMoney(3000, text);  // the same goal: told at once, and the count goes on
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(after(1), "  4");

    // A new goal first brings the running count to its end, 3000 shown as 30, and calls back. Then
    // steps of 6000 / 30 = 200 begin.
    counter.IncreaseMoney(6000, text);
    EXPECT_EQ(text->text(), "  30");
    EXPECT_EQ(ends, 2);
    EXPECT_EQ(after(1), "  32");

    counter.StopAnimate();
    EXPECT_EQ(after(10), "  32");
    // 300 ms make ten steps of 900, after a delay of 1 s: 33 steps are 990 ms, and the 34th is the
    // first one past it.
    counter.IncreaseMoney(9000, text, 300ms, 1s);
    EXPECT_EQ(text->text(), "  60");
    EXPECT_EQ(after(33), "  60");
    EXPECT_EQ(after(1), "  69");

    counter.dispose();
    EXPECT_EQ(after(40), "  69");
    EXPECT_EQ(ends, 3);
}

TEST_F(MoneyCountTest, EndsSmallCountsEarlyAndNeverStandsStill) {
    // 20 / 30 rounds down to 0, so the step is raised to 1 and the goal is reached after 20 steps.
    counter.IncreaseMoney(20, text);
    after(19);
    EXPECT_EQ(ends, 0);
    after(1);
    EXPECT_EQ(ends, 1);
    counter.IncreaseMoney(1000, text, 20ms);  // less than a step
    EXPECT_EQ(after(1), "  10");
}

}  // namespace
}  // namespace marovell
