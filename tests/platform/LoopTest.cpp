/*
 * Pins down the order and timing that loops, owners, worlds and timers keep. Time is moved by hand
 * with advance or turn, so the expected ticks are exact and no test waits for a real clock. Most
 * handlers add to a log, whose final text shows both what ran and in which order.
 */
#include "platform/HandLoop.h"

#include <gtest/gtest.h>

#include "platform/Timer.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

TEST(Loop, RunsDueTasksInOrderAndAnErrorEndsOnlyItsHandler) {
    TestWorld test;
    std::string log;
    test.loop.onError = [&](std::string_view message) { log += "[" + std::string(message) + "]"; };
    test.loop.after(20ms, {test, [&] { log += "c"; }});
    test.loop.after(10ms, {test, [&] {
                               log += "a";
                               throw std::runtime_error("broken");
                           }});
    test.loop.after(10ms, {test, [&] { log += "b"; }});
    // At 15 ms both tasks due at 10 ms have run, in the order they were given, although the first
    // threw. The one for 20 ms was given first but waits for the next advance.
    test.loop.advance(15ms);
    EXPECT_EQ(log, "a[broken]b");
    test.loop.advance(15ms);
    EXPECT_EQ(log, "a[broken]bc");
}

TEST(Loop, GivesSixtyFramesASecond) {
    TestWorld test;
    int frames = 0;
    Duration time{0};
    test.loop.everyFrame({test, [&](Duration passed) {
                              ++frames;
                              time += passed;
                          }});
    test.loop.advance(2s);
    EXPECT_EQ(frames, 120);
    // The passed times must add up exactly, so rounding a sixtieth of a second may not let them
    // drift.
    EXPECT_EQ(time, Duration(2s));
}

TEST(Owner, DisposedInItsOwnHandlerKeepsItsMemoryAndIsNotCalledAgain) {
    struct Closing : Owner {
        explicit Closing(int& calls) : calls(calls) {}
        int& calls;
        std::string text = "still here, and long enough to live on the heap";
    };
    TestWorld test;
    int calls = 0;
    auto closing = std::make_shared<Closing>(calls);
    std::weak_ptr<Closing> watched = closing;
    // The handler drops the last shared pointer to its own owner and then still uses the object,
    // which must therefore live until the handler returns. Disposing twice does no harm, and the
    // second posted task is not run.
    const Task close(*closing, [object = closing.get(), &closing] {
        object->dispose();
        object->dispose();
        closing.reset();
        ++object->calls;
        EXPECT_FALSE(object->text.empty());
    });
    test.loop.post(close);
    test.loop.post(close);
    test.loop.advance(1ms);
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(watched.expired());
}

TEST(World, CallbacksRunInTheWorldThatBoundThemAndEndWithIt) {
    struct Name {
        std::string text = "nobody";
    };
    TestWorld test;
    auto other = std::make_unique<World>(test.platform());
    Owner owner;
    std::string log;
    const auto tell = [&] { log += World::current().single<Name>().text + " "; };
    test.single<Name>().text = "first";
    Task first(owner, tell), second;
    {
        const WorldScope scope(*other);
        other->single<Name>().text = "second";
        // The world is taken when the task is bound, not when it is called: below, second runs
        // outside this scope and still finds the name of the other world.
        second = Task(owner, tell);
    }
    second();
    first();
    other.reset();
    // The world that bound this task has ended, so the call does nothing.
    second();
    EXPECT_EQ(log, "second first ");
}

TEST(World, MakesASingletonAnewThatIsAskedForBehindItsEnd) {
    struct Notes {
        std::string text = "a text that is long enough to live on the heap";
    };
    struct Writer {
        std::string* last = nullptr;
        // Notes was made after Writer and is already gone when Writer ends. Asking for it makes a
        // new one with the default text, not "changed".
        ~Writer() { *last = World::current().single<Notes>().text; }
    };
    std::string last;
    {
        TestWorld test;
        test.single<Writer>().last = &last;
        test.single<Notes>().text = "changed";
    }
    EXPECT_EQ(last, Notes().text);
}

TEST(Timer, CountsTicksAndStopsAfterTheLast) {
    TestWorld test;
    Timer timer(100ms, 3);
    std::string log;
    timer.onTick = {test, [&] { log += std::to_string(timer.currentCount()); }};
    timer.onComplete = {test, [&] { log += "!"; }};
    timer.start();
    test.loop.advance(250ms);
    // Stopping keeps the count at 2, so the next start needs one more tick to complete; reset puts
    // it back to 0.
    timer.stop();
    test.loop.advance(1s);
    EXPECT_EQ(log, "12");
    timer.start();
    test.loop.advance(1s);
    EXPECT_EQ(log, "123!");
    timer.reset();
    timer.start();
    test.loop.advance(100ms);
    EXPECT_EQ(log, "123!1");
}

TEST(Timer, KeepsItsBeatWhenLateAndFiresOnceAfterAStall) {
    struct LateLoop : HandLoop {
        using Loop::turn;
    } loop;
    TestWorld others;
    const Platform platform = others.on(loop, others.network);
    World world(platform);
    const WorldScope scope(world);
    std::string log;
    Timer timer(100ms);
    timer.onTick = {world.untilItsEnd(), [&] { log += std::to_string(loop.now() / 1ms) + " "; }};
    timer.start();
    // The first tick is 15 ms late, yet the next comes at 200 and not at 215.
    loop.turn(115ms);
    loop.advance(100ms);
    // Several beats were missed here, but one tick makes up for them, and the beat starts anew
    // from 1050: next 1150, then 1250.
    loop.turn(1050ms);
    loop.advance(200ms);
    EXPECT_EQ(log, "115 200 1050 1150 1250 ");
}

TEST(Timer, WithoutADelayLetsTimePass) {
    TestWorld test;
    Timer timer(0ms);
    timer.start();
    test.loop.advance(10ms);
    // Eleven ticks fit the moments 0 to 10 ms. If the timer were due again within the same moment,
    // advance would not come to an end.
    EXPECT_EQ(timer.currentCount(), 11);
}

TEST(Timer, MayBeDestroyedByItsLastTick) {
    TestWorld test;
    auto timer = std::make_unique<Timer>(100ms, 1);
    // The timer is destroyed inside its own tick, so it may not touch itself afterwards nor tell
    // onComplete.
    timer->onTick = {test, [&] { timer.reset(); }};
    timer->onComplete = {test, [] { FAIL() << "told behind its end"; }};
    timer->start();
    test.loop.advance(1s);
    EXPECT_FALSE(timer);
}

}  // namespace
}  // namespace marovell
