#pragma once

#include <memory>
#include <optional>

#include "platform/HandLoop.h"
#include "platform/MemoryServices.h"
#include "platform/World.h"
#include "platform/network/MemoryNetwork.h"

namespace marovell {

// What the worlds of one test share: a hand-turned loop, and the ports on which they find each other.
struct TestGround {
    explicit TestGround(std::uint64_t seed) : loop(seed) {}
    MemoryPorts ports;
    HandLoop loop;
};

// What each of them has of its own.
struct TestServices : MemoryServices {
    explicit TestServices(std::shared_ptr<TestGround> shared) : ground(std::move(shared)) {}
    std::shared_ptr<TestGround> ground;
    HandLoop& loop = ground->loop;
    MemoryNetwork network{loop, ground->ports};
    Platform services = on(loop, network);
};

// A world in memory. Most tests need one, which is entered as long as it lives. Those that let several worlds talk to
// each other make the others on the ground of the first, and enter them with a WorldScope:
//
//     TestWorld service;
//     TestWorld player(service.ground);
class TestWorld : public TestServices, public World {
public:
    explicit TestWorld(std::uint64_t seed = 1) : TestWorld(std::make_shared<TestGround>(seed)) {
        m_scope.emplace(*this);
    }
    explicit TestWorld(std::shared_ptr<TestGround> ground) : TestServices(std::move(ground)), World(services) {}
    using TestServices::loop;

    operator Owner&() { return untilItsEnd(); }  // a test outlives its callbacks

private:
    std::optional<WorldScope> m_scope;
};

}  // namespace marovell
