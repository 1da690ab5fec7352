/*
 * Moves properties and numbers over time on a clock that the tests advance by hand, and compares
 * the values reached after a known number of steps. A tween made by the clock does nothing until
 * the next advance; then it waits out its delay, reads its start values, tells its step after each
 * change and its end once. Callbacks write into a log, whose text shows their order and number.
 * Stopping a tween, or losing its target, silences it without an end. The last test throws a list
 * and watches where it comes to rest.
 */
#include "display/motion/Tween.h"

#include <gtest/gtest.h>

#include <numbers>
#include <string>

#include "display/Quad.h"
#include "display/motion/FrameClock.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

// A target that is no display node: a tween needs just an owner with a getter and a setter for the
// property.
class Box : public Owner {
public:
    double x() const { return m_x; }
    void x(double x) { m_x = x; }
    double rotation() const { return m_rotation; }
    // Folds the angle into the range from -pi to pi, so what is read back can be whole turns less
    // than what was set.
    void rotation(double rotation) { m_rotation = std::remainder(rotation, 2 * std::numbers::pi); }

    // A plain number without a setter, which tweens reach through to().
    double width = 10;

private:
    double m_x = 0;
    double m_rotation = 0;
};

class TweenTest : public testing::Test {
protected:
    TestWorld test;
    // Nothing but the tests moves this clock. Advancing test.loop leaves it where it is.
    FrameClock clock;
    std::shared_ptr<Box> box = std::make_shared<Box>();
    std::string log;

    Task note(std::string text) {
        return {test, [this, text] { log += text; }};
    }
    void advance(int steps, Duration each = 100ms) {
        for (int i = 0; i < steps; ++i) clock.advance(each);
    }
};

TEST_F(TweenTest, MovesPropertiesAndNumbersToTheirGoals) {
    // Half of the time has passed after two steps, and easing in by the square makes 0.5 into
    // 0.25. So x stands at 25 and the width at 10 + 10 * 0.25 = 12.5.
    const Tween tween = clock.tween(*box, 400ms).x(100).to(box->width, 20).ease("Quad.easeIn").onEnd(note("end"));
    EXPECT_EQ(box->x(), 0);
    advance(2);
    EXPECT_DOUBLE_EQ(box->x(), 25);
    EXPECT_DOUBLE_EQ(box->width, 12.5);
    EXPECT_TRUE(tween.running());
    // The step is much longer than the 200 ms that are left, and the values must still stop
    // exactly at their goals.
    advance(1, 5s);
    EXPECT_EQ(box->x(), 100);
    EXPECT_EQ(box->width, 20);
    EXPECT_FALSE(tween.running());
    EXPECT_TRUE(clock.empty());
    advance(1);
    EXPECT_EQ(log, "end");

    box->width = 0.9;
    // Adding the difference to the start, 0.9 + (0.1 - 0.9), misses 0.1 in the last digits of a
    // double, so the goal itself has to be set at the end.
    clock.tween(*box, 0s).to(box->width, 0.1);
    advance(1);
    EXPECT_EQ(box->width, 0.1);  // to the last digit: others compare it
}

TEST_F(TweenTest, LastsAsManyFramesAsItsTimeHolds) {
    FrameClock frames;
    test.loop.everyFrame({test, [&](Duration time) { frames.advance(time); }});
    for (int offset = 0; offset < 3; ++offset) {
        int steps = 0;
        // At sixty frames a second 300 ms hold 18 frames. The tween must be over before steps goes
        // out of scope, which the advance by more than a second ensures.
        frames.tween(*box, 300ms).x(1).onStep({test, [&] { ++steps; }});
        test.loop.advance(1s + 16'667us);
        EXPECT_EQ(steps, 18);
    }
}

TEST_F(TweenTest, ReadsStartValuesWhenTheDelayEnds) {
    clock.tween(*box, 200ms)
        .delay(300ms)
        .x(100)
        .onStart({test,
                  [&] {
                      log += "start ";
                      box->x(80);  // may put things in place first
                  }})
        .onStep(note("step "))
        .onEnd(note("end"));
    // Set during the delay, this value must stay until the delay is over and not be taken back by
    // the waiting tween.
    box->x(50);
    advance(2);
    EXPECT_EQ(box->x(), 50);
    EXPECT_EQ(log, "");
    advance(2);
    // 400 ms have passed, 100 of them after the delay. That is half of the way from 80, where
    // onStart put the box, to 100.
    EXPECT_DOUBLE_EQ(box->x(), 90);
    advance(3);
    // Steps come at 300, 400 and 500 ms, the first of them in the frame in which the delay ends.
    EXPECT_EQ(log, "start step step step end");
}

TEST_F(TweenTest, OfSeveralOnOnePropertyTheLaterWinsWhileItRuns) {
    clock.tween(*box, 1s).x(100);
    clock.tween(*box, 200ms).delay(200ms).x(-100);
    advance(1);
    EXPECT_DOUBLE_EQ(box->x(), 10);
    advance(2);
    // The later tween is half way to -100 now, while the first alone would have put x at 30.
    EXPECT_LT(box->x(), 0);
    advance(1);
    EXPECT_EQ(box->x(), -100);
    advance(1);
    // The later one has ended, so the first shows again, at the place its own time gives: 500 of
    // 1000 ms.
    EXPECT_DOUBLE_EQ(box->x(), 50);
}

TEST_F(TweenTest, WithoutTimeItActsAtTheNextFrame) {
    // The tween made in the callback waits for the next frame, so x is 7 and not yet 8 after the
    // first.
    clock.tween(*box, 0s).x(7).onEnd({test, [&] { clock.tween(*box, 0s).x(8); }});
    EXPECT_EQ(box->x(), 0);
    advance(1, 16ms);
    EXPECT_EQ(box->x(), 7);
    advance(1, 16ms);
    EXPECT_EQ(box->x(), 8);
}

TEST_F(TweenTest, GoesThereAndBackWithoutEnd) {
    box->x(-38);
    clock.tween(*box, 600ms).x(-48).yoyo().onEnd(note("never"));
    // Each turn takes 1200 ms there and back. Twenty of them would show a drift if errors added
    // up.
    for (int turn = 0; turn < 20; ++turn) {
        advance(3);
        EXPECT_NEAR(box->x(), -43, 1e-9);
        advance(3);
        EXPECT_NEAR(box->x(), -48, 1e-9);
        advance(6);
        EXPECT_NEAR(box->x(), -38, 1e-9);
    }
    EXPECT_EQ(log, "");
}

TEST_F(TweenTest, TurnsFurtherThanTheNodeCanTell) {
    clock.tween(*box, 400ms).rotation(4 * std::numbers::pi);
    // Three quarters of two full turns are 3 pi, which the box folds to pi or -pi. A tween that
    // read its progress back from the box would lose a turn here.
    advance(3);
    EXPECT_NEAR(std::abs(box->rotation()), std::numbers::pi, 1e-9);
    advance(1);
    EXPECT_NEAR(box->rotation(), 0, 1e-9);
}

TEST_F(TweenTest, RunsAlongBezierPoints) {
    Quad coin(1, 1);
    clock.tween(coin, 400ms).along({{10, 0}, {20, 40}, {30, 40}, {50, 0}});
    // Half way, a cubic curve weighs its points 1, 3, 3, 1 in eighths: x is (10 + 60 + 90 + 50) /
    // 8 = 26.25, y is (120 + 120) / 8 = 30.
    advance(2);
    EXPECT_DOUBLE_EQ(coin.x(), 26.25);
    EXPECT_DOUBLE_EQ(coin.y(), 30);
    advance(2);
    EXPECT_EQ(coin.x(), 50);
    EXPECT_EQ(coin.y(), 0);
    // A single point makes no curve and is refused.
    EXPECT_THROW(clock.tween(coin, 1s).along({{1, 1}}), std::invalid_argument);
}

TEST_F(TweenTest, StopsByHandleByTargetAndWithItsTarget) {
    Box other;
    Tween byHandle = clock.tween(*box, 1s).x(100).onEnd(note("x"));
    const Tween byTarget = clock.tween(other, 1s).x(100).onEnd(note("x"));
    advance(1);
    byHandle.stop();
    clock.stop(other);
    advance(20);
    EXPECT_DOUBLE_EQ(box->x(), 10);
    EXPECT_DOUBLE_EQ(other.x(), 10);
    EXPECT_FALSE(byTarget.running());

    const Tween withTarget = clock.tween(*box, 1s).x(100).onEnd(note("x"));
    box.reset();
    // The handle outlives the target and must tell at once, before another frame, that nothing
    // runs.
    EXPECT_FALSE(withTarget.running());
    advance(20);
    EXPECT_EQ(log, "");
}

TEST_F(TweenTest, MayBeEndedByItsOwnCallbacks) {
    // Declared first, because the callback needs the handle that the next statement assigns.
    Tween tween;
    tween = clock.tween(*box, 200ms).x(100).onStep({test, [&] { tween.stop(); }}).onEnd(note("x"));
    advance(5);
    EXPECT_DOUBLE_EQ(box->x(), 50);

    // The target goes in onStart, before x was changed, so it keeps the 50 and neither step nor
    // end is told.
    clock.tween(*box, 200ms).x(0).onStart({*box, [&] { box->dispose(); }}).onStep(note("x")).onEnd(note("x"));
    advance(5);
    EXPECT_DOUBLE_EQ(box->x(), 50);
    EXPECT_EQ(log, "");
}

TEST_F(TweenTest, AnErrorInAStepDoesNotKeepTheEndFromComing) {
    test.loop.onError = [&](std::string_view message) { log += message; };
    clock.tween(*box, 0s).x(1).onStep({test, [] { throw std::runtime_error("broken "); }}).onEnd(note("end"));
    // Two more frames than needed show that neither the error nor the end comes twice.
    advance(3);
    EXPECT_EQ(log, "broken end");
}

// A list that is 400 high and 1000 long, thrown by a finger.
TEST_F(TweenTest, ThrowsComeToRestWithinTheirBounds) {
    // The list can stand between -600, its end, and 0, its start. These rules let it fly past a
    // bound and come back; the default ones of stiff stop it there.
    const Throw rules{.shortest = 300ms, .overshoot = 1s};
    const Throw stiff;
    const struct {
        const char* what;
        const Throw& rules;
        double start, velocity, rest;
        bool passesBound;
    } cases[] = {
        {"slows down on its way", rules, -300, -300, -351, false},
        {"does not move", rules, -300, 0, -300, false},
        {"flies past the end and comes back", rules, -500, -3000, -600, true},
        {"flies past the start and comes back", rules, -100, 3000, 0, true},
        {"was pulled beyond the end", rules, -640, 0, -600, true},
        {"stops at the end", stiff, -500, -3000, -600, false},
    };
    for (const auto& c : cases) {
        double y = c.start;
        double lowest = y, highest = y;
        int steps = 0;
        const Tween thrown =
            clock.fling(*box, c.rules, {{y, c.velocity, -600, 0}}).onStep({test, [&] {
                                                                               ++steps;
                                                                               lowest = std::min(lowest, y);
                                                                               highest = std::max(highest, y);
                                                                           }});
        advance(1, 10ms);
        // At full speed the first 10 ms cover 0.01 of the velocity; at least 0.008 is asked for.
        // With -3000 that is 24 of 30 points. Multiplying by the velocity makes the check hold in
        // both directions.
        EXPECT_GE((y - c.start) * c.velocity, 0.008 * c.velocity * c.velocity) << c.what;  // begins as fast as the hand
        advance(1000, 10ms);
        EXPECT_FALSE(thrown.running());
        EXPECT_NEAR(y, c.rest, 1) << c.what;
        // One point of tolerance on each side keeps rounding at the bound from counting as passing
        // it.
        EXPECT_EQ(lowest < -601 || highest > 1, c.passesBound) << c.what;
        EXPECT_GE(steps * 10ms, c.rules.shortest) << c.what;
    }
}

}  // namespace
}  // namespace marovell
