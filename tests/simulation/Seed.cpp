#include "simulation/Seed.h"

#include "simulation/LiveMemory.h"
#include "simulation/Simulation.h"

namespace marovell {

std::string Seed::fault() const {
    std::size_t left = 0;
    // What the program keeps from its first use of something is no leak: the next run leaves nothing more.
    for (int runs = 0; runs < 4; ++runs) {
        const std::size_t before = liveObjects();
        std::string fault = Simulation(number).run();
        if (!fault.empty()) return fault;
        if (liveObjects() <= before) return {};
        left = liveObjects() - before;
    }
    return std::to_string(left) + " objects are left in memory";
}

std::string Seed::story(Story::Detail detail) const {
    Simulation simulation(number, detail);
    const std::string fault = simulation.run();
    return simulation.story() + (fault.empty() ? "All is well." : fault) + "\n";
}

}  // namespace marovell
