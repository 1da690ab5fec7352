/*
 * Runs a CPacketQueue through simulated time and reads the order in which its entries ran from one
 * string. A call releases an entry at once or, on an empty queue, is kept as a credit for a later
 * tick; an entry that gets neither waits out its own delay. The steps of a test share one queue
 * and one clock, so each expectation depends on the ones before it.
 */
#include <gmock/gmock.h>

#include "support/TestWorld.h"
#include "tablemodel/packets/CPacketQueue.h"

namespace marovell {
namespace {

// The table's queue: one credit, and 500 steps for each entry.
class PacketQueueTest : public testing::Test {
protected:
    void push(const std::string& name, std::function<void()> then = [] {}) {
        // Captures by copy because the entry usually runs after push() has returned. The name is
        // recorded before then() runs, so whatever a nested release pops comes behind it.
        const auto run = [=, this] {
            popped += name;
            then();
        };
        queue.Push({name, run, 500});
    }
    // Returns everything popped since the test began, not only during this stretch of time.
    std::string after(Duration time) {
        world.loop.advance(time);
        return popped;
    }

    TestWorld world;
    CPacketQueue queue{1};
    std::string popped;
};

TEST_F(PacketQueueTest, ACallPopsTheOldestAtOnce) {
    push("A");
    push("B");
    EXPECT_EQ(after(10s), "");
    queue.Call();
    EXPECT_EQ(popped, "A");
    EXPECT_EQ(queue.GetNextQueueCommand(), "B");
    EXPECT_EQ(after(10s), "A");
}

TEST_F(PacketQueueTest, AFloodOfEntriesThatReleaseEachOtherIsWorkedOffInParts) {
    constexpr std::size_t flood = 500;
    for (std::size_t count = 0; count < flood; ++count) push("A", [this] { queue.Call(); });
    // One call starts a chain in which each entry releases the next. Part of it is left for later
    // ticks, yet no entry has to wait for its delay.
    queue.Call();
    EXPECT_LT(popped.size(), flood);
    EXPECT_EQ(after(2s).size(), flood);
    EXPECT_EQ(queue.timeouts(), 0);
}

TEST_F(PacketQueueTest, KeepsOneCreditForTheNextTick) {
    queue.Call();
    queue.Call();
    push("A");
    push("B");
    // The push itself pops nothing; the credit is spent on the tick at 100 ms. B stays, because
    // two calls on an empty queue leave one credit, not two.
    EXPECT_EQ(after(99ms), "");
    EXPECT_EQ(after(1ms), "A");
    EXPECT_EQ(after(10s), "A");
}

TEST_F(PacketQueueTest, LosesNoCallThatComesBetweenAnEntryAndItsTick) {
    queue.Call();
    push("A");
    queue.Call();
    push("B");
    EXPECT_EQ(after(100ms), "AB");
}

TEST_F(PacketQueueTest, ASingleCallIsPassedOverWhileACreditWaits) {
    queue.Call();
    push("A");
    queue.Call(true);
    EXPECT_EQ(popped, "");
    EXPECT_EQ(after(100ms), "A");
    push("B");
    queue.Call(true);
    EXPECT_EQ(popped, "AB");
}

TEST_F(PacketQueueTest, WhatNobodyReleasesPopsAfterItsDelayOneATick) {
    push("A");
    push("B");
    // 500 steps of 100 ms make 50 s. A goes on the tick after that, and B one tick later, though
    // both delays have run out.
    EXPECT_EQ(after(50s), "");
    EXPECT_EQ(after(100ms), "A");
    EXPECT_EQ(after(100ms), "AB");
    EXPECT_EQ(queue.timeouts(), 2);
}

TEST_F(PacketQueueTest, ALockHoldsEverythingButTimeAndCreditsCount) {
    queue.Lock();
    push("A");
    push("B");
    queue.Call();
    EXPECT_EQ(after(60s), "");
    queue.UnLock();
    EXPECT_EQ(popped, "");
    // A uses the credit stored under the lock and is no timeout. B's delay ran out behind the
    // lock, so it follows one tick later and counts as one.
    EXPECT_EQ(after(100ms), "A");
    EXPECT_EQ(queue.timeouts(), 0);
    EXPECT_EQ(after(100ms), "AB");
    EXPECT_EQ(queue.timeouts(), 1);
}

TEST_F(PacketQueueTest, APausedQueueMovesOnlyWhenCalled) {
    push("A");
    queue.Pause();
    EXPECT_EQ(after(100s), "");
    queue.Call();
    EXPECT_EQ(popped, "A");
}

TEST_F(PacketQueueTest, AnEntryMayReleaseTheNext) {
    push("A", [this] {
        queue.Call();
        popped += ".";
    });
    push("B");
    push("C");
    queue.Call();
    // B stands before the dot because it runs inside A's own call. C has no call left.
    EXPECT_EQ(after(10s), "AB.");
}

TEST_F(PacketQueueTest, AnEntryMayClearTheQueueWhichThenBeginsAnew) {
    push("A", [this] {
        queue.Lock();
        queue.Call();
        queue.Clear();
    });
    push("B");
    queue.Call();
    push("C");
    EXPECT_EQ(after(10s), "A") << "the credit went with the entries";
    queue.Call();
    EXPECT_EQ(popped, "AC") << "and so did the lock";
}

TEST_F(PacketQueueTest, AnEntryMayEndTheQueue) {
    push("A", [this] { queue.dispose(); });
    push("B");
    queue.Call();
    push("C");
    queue.Call();
    EXPECT_EQ(after(100s), "A");
}

TEST_F(PacketQueueTest, FindsEntriesByName) {
    for (const char* name : {"A", "B", "Cc", "B", "D"}) push(name);
    EXPECT_TRUE(queue.DeleteCallData("B"));
    EXPECT_FALSE(queue.DeleteCallData("C"));
    queue.FindCallData("D");
    queue.CallDirect("C");
    queue.Popmuti();
    // D runs twice because FindCallData leaves it in the queue, while CallDirect takes Cc out.
    // CallDirect accepts part of a name, which DeleteCallData does not; the latter removed one B
    // of the two.
    EXPECT_EQ(popped, "DCcABD");
}

}  // namespace
}  // namespace marovell
