/*
 * Checks the real loop with real threads and clocks: where jobs and their callbacks run, what
 * happens to jobs at the end, and how timers, date and time zone behave. A test runs the loop
 * until a callback stops it, or until a condition holds.
 */
#include "platform/SystemLoop.h"

#include <gtest/gtest.h>

#include <ctime>
#include <thread>

#include "platform/Ground.h"

namespace marovell {
namespace {

TEST(SystemLoop, WorksOnOtherThreadsAndHandsTheResultBack) {
    SystemGround ground;
    std::string log;
    ground.loop.onError = [&](std::string_view message) { log += message; };
    const auto here = std::this_thread::get_id();
    std::thread::id worker;
    ground.loop.work([&] { worker = std::this_thread::get_id(); },
                     {ground.owner, [&] {
                          EXPECT_EQ(std::this_thread::get_id(), here);
                          EXPECT_NE(worker, here);
                          // An exception in a job goes to onError first, and the callback is
                          // called all the same; otherwise the loop would never be stopped.
                          ground.loop.work([] { throw std::runtime_error("no room"); }, {ground.owner, [&] {
                                                                                             log += ", but done";
                                                                                             ground.loop.stop();
                                                                                         }});
                      }});
    ground.loop.run();
    EXPECT_EQ(log, "no room, but done");
}

TEST(SystemLoop, LetsGoOfWhatAJobHoldsOnItsOwnThread) {
    SystemGround ground;
    std::atomic<std::thread::id> where;
    // The pointer is null, but its deleter still runs when the last owner goes and notes the
    // thread. Captures must be let go on the loop's thread, not on the worker's.
    ground.loop.work([held = std::shared_ptr<void>(nullptr, [&](void*) { where = std::this_thread::get_id(); })] {},
                     nullptr);
    ASSERT_TRUE(ground.until([&] { return where.load() != std::thread::id(); }));
    EXPECT_EQ(where.load(), std::this_thread::get_id());
}

TEST(SystemLoop, FinishesItsJobsBeforeItGoes) {
    // Outlives the ground, whose destructor waits for the jobs that count here. Their callbacks
    // must not run, as the loop never does.
    std::atomic<int> done = 0;
    {
        SystemGround ground;
        for (int i = 0; i < 20; ++i) ground.loop.work([&] { ++done; }, {ground.owner, [] { FAIL(); }});
    }
    EXPECT_EQ(done, 20);
}

TEST(SystemLoop, SleepsUntilSomethingIsDueInEveryRun) {
    SystemGround ground;
    // Counts processor time, not time passed, so sleeping costs next to nothing here.
    const std::clock_t before = std::clock();
    for (int run = 1; run <= 2; ++run) {
        ground.loop.after(200ms, {ground.owner, [&] { ground.loop.stop(); }});
        ground.loop.run();
        EXPECT_GE(ground.loop.now(), Duration(run * 200ms));
    }
    EXPECT_LT(std::clock() - before, CLOCKS_PER_SEC / 6);  // one run that doesn't sleep takes a fifth
}

TEST(SystemLoop, OnlyTheDateGoesOnWhileTheProgramStandsStill) {
    static constexpr Duration standstill = 300ms;
    SystemGround ground(100ms);
    const Duration begin = ground.loop.date();
    // Blocks the loop's own thread for 300 ms. The date must count all of it, but now() must stay
    // below 300 ms, and the timer still has to fire.
    ground.loop.after(0s, {ground.owner, [] { std::this_thread::sleep_for(standstill); }});
    ground.loop.after(20ms, {ground.owner, [&] { ground.loop.stop(); }});
    ground.loop.run();
    EXPECT_GE(ground.loop.date() - begin, standstill);
    EXPECT_LT(ground.loop.now(), standstill);
}

TEST(SystemLoop, KnowsTheZoneOfADate) {
    const std::string before = std::getenv("TZ") ? std::getenv("TZ") : "";
    // In this notation -1 means one hour east of UTC, with summer time from the last Sunday of
    // March to the last of October.
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    tzset();
    const SystemLoop loop;
    EXPECT_EQ(loop.zoneOffset(std::chrono::hours(24 * 20454)), Duration(1h));          // 2026-01-01
    // January to June 2026 have 181 days.
    EXPECT_EQ(loop.zoneOffset(std::chrono::hours(24 * (20454 + 181))), Duration(2h));  // 2026-07-01
    // The zone belongs to the whole process, so it is put back for the tests that follow; an empty
    // value is treated as unset.
    before.empty() ? unsetenv("TZ") : setenv("TZ", before.c_str(), 1);
    tzset();
}

}  // namespace
}  // namespace marovell
