/*
 * Checks the clocks that hand the passing time to animated objects and run delayed calls. A
 * FrameClock passes advance() on to what it holds, in the order of adding, and can itself be held
 * by another clock. Mover adds up the time it is given and can run a hook in the middle of a
 * frame, which lets tests change the clock during its own walk. The last test drives the shared
 * StageClock and Ticker through the loop of the test world instead.
 */
#include "display/motion/FrameClock.h"

#include <gtest/gtest.h>

#include <functional>
#include <string>

#include "display/motion/StageClock.h"
#include "display/motion/Ticker.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

struct Mover : Owner, Animated {
    // Counts the time before calling the hook, so a hook that throws or empties the clock does not
    // hide that the object had its turn.
    void advance(Duration passed) override {
        time += passed;
        if (onAdvance) onAdvance();
    }

    Duration time{0};
    std::function<void()> onAdvance;
};

TEST(FrameClock, HoldsEachObjectOnceAndAdvancesClocksWithinClocks) {
    TestWorld test;
    FrameClock outer, inner;
    Mover mover;
    EXPECT_TRUE(outer.empty());
    outer.add(inner);
    inner.add(mover);
    // Adding twice must not double the time: 10ms are expected below, not 20.
    inner.add(mover);
    EXPECT_TRUE(inner.contains(mover));
    EXPECT_FALSE(outer.contains(mover));

    outer.advance(10ms);
    EXPECT_EQ(mover.time, Duration(10ms));

    outer.remove(inner);
    // Removing what is not there does nothing.
    outer.remove(inner);
    outer.advance(10ms);
    EXPECT_EQ(mover.time, Duration(10ms));
    EXPECT_TRUE(outer.empty());

    inner.remove(mover);
    inner.add(mover);
    EXPECT_TRUE(inner.contains(mover));
}

TEST(FrameClock, ChangesWhileItRuns) {
    TestWorld test;
    FrameClock clock;
    Mover first, second, third, late;
    for (Mover* mover : {&first, &second, &third}) clock.add(*mover);
    // Runs in the first object's turn, with the second and third still to come. The second must
    // get no time in this frame although it was held at its start, and the late one has to wait
    // for the next.
    first.onAdvance = [&] {
        clock.remove(first);
        clock.remove(second);
        clock.add(late);
        clock.add(first);  // leaves and comes back: last in the order, from the next frame on
    };
    clock.advance(1ms);
    EXPECT_EQ(second.time, Duration(0));
    EXPECT_EQ(third.time, Duration(1ms));
    EXPECT_EQ(late.time, Duration(0));
    first.onAdvance = nullptr;

    // The order is now third, late, first. Clearing in the third's turn has to stop the walk
    // before the late one.
    third.onAdvance = [&] { clock.clear(); };
    clock.advance(1ms);
    EXPECT_EQ(third.time, Duration(2ms));
    EXPECT_EQ(late.time, Duration(0));
    EXPECT_TRUE(clock.empty());
    clock.advance(1ms);
    EXPECT_EQ(third.time, Duration(2ms));
}

TEST(FrameClock, LetsGoOfWhatIsDisposedAndSurvivesErrors) {
    TestWorld test;
    std::string errors;
    test.loop.onError = [&](std::string_view message) { errors += message; };
    FrameClock clock;
    Mover broken, last;
    auto dead = std::make_unique<Mover>();
    clock.add(broken);
    clock.add(*dead);
    clock.add(last);
    // Destroys the next object in the order and then throws. The walk must step over the gap,
    // report the error to the loop and still reach the last.
    broken.onAdvance = [&] {
        dead.reset();
        throw std::runtime_error("broken");
    };
    clock.advance(1ms);
    EXPECT_EQ(last.time, Duration(1ms));
    EXPECT_EQ(errors, "broken");
    broken.dispose();
    last.dispose();
    const auto next = std::make_unique<Mover>();  // may take the place of the dead one in memory
    clock.add(*next);
    EXPECT_TRUE(clock.contains(*next));
    clock.remove(*next);
    // Nobody removed the disposed movers by hand; ending them was enough to take them off the
    // clock.
    EXPECT_TRUE(clock.empty());
    clock.advance(1ms);
    EXPECT_EQ(last.time, Duration(1ms));
}

TEST(FrameClock, CallsBackAfterADelayUnlessStoppedOrEmptied) {
    TestWorld test;
    FrameClock clock;
    std::string log;
    clock.call(20ms, {test, [&] { log += "b"; }});
    clock.call(10ms, {test, [&] { log += "a"; }});
    Tween stopped = clock.call(10ms, {test, [&] { log += "x"; }});
    stopped.stop();
    // Four steps of 5ms make 20ms, so a delay that is reached exactly counts as over. The calls
    // run by their delay, not in the order they were made.
    for (int i = 0; i < 4; ++i) clock.advance(5ms);
    EXPECT_EQ(log, "ab");
    // Even a delay of zero waits for the next advance, which leaves time to cancel it.
    Tween emptied = clock.call(0s, {test, [&] { log += "x"; }});
    clock.clear();
    clock.advance(5ms);
    EXPECT_EQ(log, "ab");
    EXPECT_FALSE(emptied.running());
}

TEST(StageClock, CanBePausedWhileTheTickerGoesOn) {
    TestWorld test;
    std::string log;
    StageClock& stage = StageClock::current();
    Ticker::current().call(500ms, {test, [&] { log += "ticker "; }});
    stage.call(500ms, {test, [&] { log += "stage "; }});
    test.loop.advance(200ms);
    stage.paused(true);
    test.loop.advance(1s);
    EXPECT_EQ(log, "ticker ");
    stage.paused(false);
    // 200ms passed before the pause and 299ms after it, which is 499 of the 500. The second in
    // between counted for the ticker alone.
    test.loop.advance(299ms);
    EXPECT_EQ(log, "ticker ");
    test.loop.advance(20ms);
    EXPECT_EQ(log, "ticker stage ");
}

}  // namespace
}  // namespace marovell
