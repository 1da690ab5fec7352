#pragma once

#include "platform/HandLoop.h"
#include "platform/Platform.h"
#include "platform/World.h"

namespace marovell {

struct TestServices {
    explicit TestServices(std::uint64_t seed) : loop(seed) {}
    HandLoop loop;
    Platform services{loop};
};

// A world in memory on a hand-turned loop of its own, entered as long as it lives: what most tests need.
class TestWorld : public TestServices, public World {
public:
    explicit TestWorld(std::uint64_t seed = 1) : TestServices(seed), World(services) {}
    using TestServices::loop;

private:
    WorldScope m_scope{*this};
};

}  // namespace marovell
