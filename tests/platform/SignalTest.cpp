#include "platform/Signal.h"

#include <gtest/gtest.h>

#include "support/TestWorld.h"

namespace marovell {
namespace {

struct Listener : Owner {
    void onOne() {
        told += name;
        if (then) then();
    }
    void onOther() { told += "other"; }

    Listener(std::string& log, std::string label) : told(log), name(std::move(label)) {}
    std::string& told;
    std::string name;
    std::function<void()> then;
};

class SignalTest : public testing::Test {
protected:
    TestWorld world;
    std::string told;
    Signal<> signal;
    std::shared_ptr<Listener> a = std::make_shared<Listener>(told, "a"), b = std::make_shared<Listener>(told, "b");
};

TEST_F(SignalTest, AMethodIsListedOnce) {
    signal.add(*a, &Listener::onOne);
    signal.add(*b, &Listener::onOne);
    signal.add(*a, &Listener::onOne);
    signal.add(*a, &Listener::onOther);
    signal();
    EXPECT_EQ(told, "abother");
    signal.remove(*a, &Listener::onOne);
    signal();
    EXPECT_EQ(told, "abotherbother");
}

TEST_F(SignalTest, ListenersMayRemoveEachOtherWhileTheyRun) {
    signal.add(*a, &Listener::onOne);
    signal.add(*b, &Listener::onOne);
    a->then = [&] {
        signal.remove(*a, &Listener::onOne);
        signal.remove(*b, &Listener::onOne);
        signal.add(*b, &Listener::onOther);  // heard from the next time on
    };
    signal();
    EXPECT_EQ(told, "a");
    signal();
    EXPECT_EQ(told, "aother");
}

TEST_F(SignalTest, ListenersMayGoOrDestroyTheSignal) {
    auto temporary = std::make_unique<Signal<>>();
    temporary->add(*a, &Listener::onOne);
    temporary->add(*b, &Listener::onOne);
    a->then = [&] {
        b->dispose();
        temporary.reset();
    };
    (*temporary)();
    EXPECT_EQ(told, "a");
}

}  // namespace
}  // namespace marovell
