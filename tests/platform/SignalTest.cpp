/*
 * Checks how a Signal keeps and calls its listeners. Both hearers append to one shared string, so
 * a single comparison shows who was called and in what order, and a hearer's own callback lets a
 * test change the signal in the middle of a call.
 */
#include "platform/Signal.h"

#include <gtest/gtest.h>

#include "support/TestWorld.h"

namespace marovell {
namespace {

struct Hearer : Owner {
    void onOne() {
        told += name;
        if (then) then();
    }
    void onOther() { told += "other"; }

    Hearer(std::string& log, std::string label) : told(log), name(std::move(label)) {}
    std::string& told;
    std::string name;
    std::function<void()> then;
};

class SignalTest : public testing::Test {
protected:
    TestWorld world;
    std::string told;
    Signal<> signal;
    std::shared_ptr<Hearer> a = std::make_shared<Hearer>(told, "a"), b = std::make_shared<Hearer>(told, "b");
};

TEST_F(SignalTest, AMethodIsListedOnce) {
    signal.add(*a, &Hearer::onOne);
    signal.add(*b, &Hearer::onOne);
    // Adding the same object and method again changes nothing, but another method of the same
    // object counts as a listener of its own.
    signal.add(*a, &Hearer::onOne);
    signal.add(*a, &Hearer::onOther);
    signal();
    EXPECT_EQ(told, "abother");
    signal.remove(*a, &Hearer::onOne);
    signal();
    EXPECT_EQ(told, "abotherbother");
}

TEST_F(SignalTest, ListenersMayRemoveEachOtherWhileTheyRun) {
    signal.add(*a, &Hearer::onOne);
    signal.add(*b, &Hearer::onOne);
    a->then = [&] {
        signal.remove(*a, &Hearer::onOne);
        signal.remove(*b, &Hearer::onOne);
        signal.add(*b, &Hearer::onOther);  // heard from the next time on
    };
    signal();
    EXPECT_EQ(told, "a");
    signal();
    EXPECT_EQ(told, "aother");
}

TEST_F(SignalTest, ListenersMayGoOrDestroyTheSignal) {
    auto temporary = std::make_unique<Signal<>>();
    temporary->add(*a, &Hearer::onOne);
    temporary->add(*b, &Hearer::onOne);
    // The signal is still going through its list here, so afterwards it may touch neither b nor
    // its own members.
    a->then = [&] {
        b->dispose();
        temporary.reset();
    };
    (*temporary)();
    EXPECT_EQ(told, "a");
}

}  // namespace
}  // namespace marovell
