/*
 * Checks delayed and repeated calls, the timers beneath them and the clock that follows the
 * server's date. Time passes only through the test world's loop, so each test advances it by hand
 * and reads from a log which tasks ran and in what order. Tasks are bound to an owner and end with
 * it. Several tests change the list of calls from inside a running call, which the manager has to
 * withstand.
 */
#include <gtest/gtest.h>

#include "core/time/CTimeManager.h"
#include "core/time/CTimer.h"
#include "core/time/DelayCallManager.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

struct DelayCallTest : testing::Test {
    TestWorld world;
    Owner owner;
    DelayCallManager& calls = DelayCallManager::GetInstance();
    std::string log;

    Task write(std::string text) {
        return {owner, [this, text] { log += text; }};
    }
};

TEST_F(DelayCallTest, CallsOnceOrAgainUntilTheCallIsEnded) {
    EXPECT_EQ(calls.CallOnce(write("a"), 0.3s), 1u);
    EXPECT_EQ(calls.CallLoop(write("b"), 0.2s, 3), 2u);
    const auto endless = calls.CallLoop(write("c"), 1s);
    world.loop.advance(299ms);
    // Up to 1 s the order is b at 0.2, a at 0.3, b at 0.4 and 0.6, then c at 1.0. The loop of
    // three is used up by then.
    EXPECT_EQ(log, "b");
    world.loop.advance(701ms);
    EXPECT_EQ(log, "babbc");
    EXPECT_EQ(calls.getTimer(1), nullptr);

    world.loop.advance(2s);
    EXPECT_EQ(log, "babbccc");
    calls.RemoveAt(endless);
    // Ending a call that has already ended must do nothing.
    calls.RemoveAt(endless);
    world.loop.advance(2s);
    EXPECT_EQ(log, "babbccc");
    // Without a task there is no call: the id is 0 and no number is used up, so the next call gets
    // 4.
    EXPECT_EQ(calls.CallOnce(nullptr, 1s), 0u);
    EXPECT_EQ(calls.CallOnce(write(""), 1s), 4u);
}

TEST_F(DelayCallTest, ClearsAllButProtectedCallsAtOnce) {
    calls.CallOnce({owner, [this] { calls.Clear(); }}, 1s);
    calls.CallOnce(write("a"), 1s);
    calls.CallLoop(write("b"), 0.3s);
    calls.ProtectCallOnce(write("c"), 1s);
    calls.ProtectCallLoop(write("d"), 0.4s, 3);
    // b comes at 0.3, 0.6 and 0.9 and d at 0.4 and 0.8. At 1 s the first call clears the list,
    // which drops a, due at the same moment, and the endless b. The protected c still comes at 1 s
    // and the last d at 1.2 s.
    world.loop.advance(3s);
    EXPECT_EQ(log, "bdbdbcd");
}

TEST_F(DelayCallTest, LetsACallEndItselfAndStartTheNext) {
    std::uint32_t id = 0;
    // Takes the id by reference, since it is known only after the call has been set up with this
    // task.
    const auto handOver = [&] {
        calls.RemoveAt(id);
        calls.CallLoop(write("a"), 1s, 2);
    };
    id = calls.CallLoop({owner, handOver}, 1s);
    world.loop.advance(5s);
    EXPECT_EQ(log, "aa");

    const auto beginAnew = [&] {
        calls.Clear();
        // Set up after clearing from within a call, and with no delay, it still runs during the
        // same advance.
        calls.CallOnce(write("b"), 0s);
    };
    calls.CallOnce({owner, beginAnew}, 1s);
    world.loop.advance(1s);
    EXPECT_EQ(log, "aab");
}

TEST_F(DelayCallTest, BeginsADelayAnewByItsTimer) {
    const auto id = calls.CallOnce(write("a"), 5s);
    EXPECT_TRUE(calls.Contains(*calls.getTimer(id)));
    EXPECT_FALSE(calls.Contains(Timer(5s)));
    world.loop.advance(4s);
    // After 4 of 5 seconds the delay starts over, so the call comes at 9 seconds and not at 5.
    calls.getTimer(id)->reset();
    calls.getTimer(id)->start();
    world.loop.advance(4s);
    EXPECT_EQ(log, "");
    world.loop.advance(1s);
    EXPECT_EQ(log, "a");
}

TEST_F(DelayCallTest, ForgetsCallsWhoseOwnerHasGone) {
    auto screen = std::make_unique<Owner>();
    const auto id = calls.CallLoop({*screen, [this] { log += "a"; }}, 1s);
    world.loop.advance(1s);
    screen.reset();
    world.loop.advance(5s);
    EXPECT_EQ(log, "a");
    // The timer of an ownerless call is dropped too, not just its task.
    EXPECT_EQ(calls.getTimer(id), nullptr);
}

TEST_F(DelayCallTest, FiresTimersInTheRhythmOfTheirCommonClock) {
    CTimer first(2s), late(10min), tenths(800ms), twice(1s, 2);
    first.addEventListener(CTimer::TIMER, write("a"));
    late.addEventListener(CTimer::TIMER, write("b"));
    twice.addEventListener(CTimer::TIMER, write("c"));
    tenths.addEventListener(CTimer::TIMER, write("d"));

    first.start();
    world.loop.advance(1500ms);
    twice.start();  // the clock's next second comes half a second later
    // The clock's seconds fall at 2 and 3, so the timer started at 1.5 fires after half a second
    // and is finished at 3. The two-second timer fires at 2, 4 and 6.
    world.loop.advance(600ms);
    EXPECT_EQ(log, "ac");
    world.loop.advance(5s);
    EXPECT_EQ(log, "accaa");
    EXPECT_FALSE(twice.gs_bRunning());
    first.stop();

    log.clear();
    late.start();
    world.loop.advance(599s);
    EXPECT_EQ(log, "");
    world.loop.advance(1s);
    EXPECT_EQ(log, "b");
    late.stop();

    log.clear();
    tenths.start();
    world.loop.advance(1801ms);
    EXPECT_EQ(log, "dd");  // every ninth tenth of a second: eight of them add up to a little less than 0.8
}

TEST_F(DelayCallTest, FiresTimersOnlyForTheirEvents) {
    CTimer timer(1s);
    timer.start();
    const auto fired = [&](std::string_view type) {
        log.clear();
        // A timer has one listener: adding another replaces both type and task, which is why the
        // unknown type "tick" silences it.
        timer.addEventListener(type, write("a"));
        world.loop.advance(2s);
        return log;
    };
    EXPECT_EQ(fired(CTimer::TIMER_COMPLETE), "aa");
    EXPECT_EQ(fired("tick"), "");
    EXPECT_EQ(timer.gs_strType(), "tick");

    EXPECT_EQ(fired(CTimer::TIMER), "aa");
    timer.gs_iDelay(0.25);
    world.loop.advance(1s);
    // Two calls from before and three new ones: a delay of 0.25 s is reached only at every third
    // tenth of a second, so a fourth does not fit into one second.
    EXPECT_EQ(log, "aaaaa");
    timer.removeEventListenr();
    world.loop.advance(2s);
    EXPECT_EQ(log, "aaaaa");
}

TEST_F(DelayCallTest, FollowsTheServersClock) {
    const auto seconds = [] { return CTimeManager::getInstance().getCurrentUTCTime() / 1s; };
    world.loop.advance(5s);
    EXPECT_EQ(seconds(), world.loop.date() / 1s);
    // From here on the time counts from the server's date, so a minute later it reads 1,000,060.
    CTimeManager::getInstance().gs_dateFromServer(1'000'000s);
    world.loop.advance(1min);
    EXPECT_EQ(seconds(), 1'000'060);

    EXPECT_EQ(CTimeManager::getAbbreviationOfMonth(0), "Jan");
    EXPECT_EQ(CTimeManager::getAbbreviationOfMonth(11), "Dec");
    for (const int none : {-1, 12}) EXPECT_EQ(CTimeManager::getAbbreviationOfMonth(none), "None");
}

}  // namespace
}  // namespace marovell
