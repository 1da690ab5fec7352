/*
 * Checks that a deadline rounds what is left up to whole seconds: after 1.5 of 2 seconds it still
 * shows 1, and it is over at exactly 2.
 */
#include "core/time/Deadline.h"

#include <gtest/gtest.h>

#include "support/TestWorld.h"

namespace marovell {
namespace {

TEST(Deadline, IsNotOverBeforeItsLastSecondHasPassed) {
    TestWorld world;
    const Deadline end = Deadline::in(2s);
    world.loop.advance(1500ms);
    EXPECT_EQ(end.left(), 1s);
    world.loop.advance(500ms);
    EXPECT_TRUE(end.isOver());
}

}  // namespace
}  // namespace marovell
