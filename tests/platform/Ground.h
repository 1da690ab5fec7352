/*
 * Lets the same test run on a network in memory and on the machine's own. A test makes its ground
 * through a MakeGround pointer out of bothNetworks, takes the network from it, and moves time on
 * with until or rest. Both calls run the loop of the ground, so that handlers get their turn while
 * the test waits.
 */
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <source_location>

#include "platform/SystemLoop.h"
#include "platform/network/SystemNetwork.h"
#include "support/TestWorld.h"

namespace marovell {

// A world for tests that must hold both in memory and on the machine's own network.
struct Ground {
    virtual ~Ground() = default;
    virtual Network& network() = 0;
    virtual void rest() = 0;  // long enough for what must not happen

    // A wait in vain fails the test at its line, before what relies on it goes astray.
    bool until(const std::function<bool()>& condition,
               const std::source_location& line = std::source_location::current()) {
        const bool holds = waitFor(condition);
        // The default argument is evaluated where until is called, so the failure names the
        // caller's line. It does not end the test, hence the returned value.
        if (!holds) ADD_FAILURE_AT(line.file_name(), int(line.line())) << "This has waited in vain.";
        return holds;
    }

private:
    virtual bool waitFor(const std::function<bool()>& condition) = 0;
};

struct MemoryGround : Ground {
    Network& network() override { return world.network; }
    void rest() override { world.loop.advance(1s); }

    TestWorld world;

private:
    bool waitFor(const std::function<bool()>& condition) override { return world.loop.advanceUntil(condition); }
};

struct SystemGround : Ground {
    explicit SystemGround(Duration longestDelay = 5s) : loop(longestDelay) {}
    Network& network() override { return realNetwork; }
    void rest() override {
        loop.after(50ms, {owner, [this] { loop.stop(); }});
        loop.run();
    }

    // The order of these members matters: each is built from those above it, and they end in
    // reverse, so the world is gone before its network and loop.
    SystemLoop loop;
    SystemNetwork realNetwork{loop};
    TestServices others{std::make_shared<TestGround>(1)};
    Platform services = others.on(loop, realNetwork);
    World world{services};
    WorldScope scope{world};
    Owner& owner = world.untilItsEnd();

private:
    bool waitFor(const std::function<bool()>& condition) override {
        bool holds = false;
        const Duration end = loop.now() + 20s;
        // Declared last, so it ends first and takes the frame handler with it before the locals
        // which that handler refers to.
        Owner watch;
        loop.everyFrame({watch, [&](Duration) {
                             holds = condition();
                             // The condition is checked once a frame and given up after 20
                             // seconds, with holds still false.
                             if (holds || loop.now() > end) loop.stop();
                         }});
        loop.run();
        return holds;
    }
};

using MakeGround = std::unique_ptr<Ground> (*)();

template <class T>
std::unique_ptr<Ground> makeGround() {
    return std::make_unique<T>();
}

inline const auto bothNetworks = testing::Values(&makeGround<MemoryGround>, &makeGround<SystemGround>);
inline std::string nameOfGround(const testing::TestParamInfo<MakeGround>& info) {
    return info.param == &makeGround<MemoryGround> ? "Memory" : "System";
}

}  // namespace marovell
