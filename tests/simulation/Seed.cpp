#include "simulation/Seed.h"

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <thread>

#include "simulation/LiveMemory.h"
#include "simulation/Simulation.h"

namespace marovell {

// Every step-th seed of a row.
static bool runSome(std::uint64_t first, std::uint64_t end, std::uint64_t step) {
    bool allWell = true;
    for (Seed seed{first}; seed.number < end; seed.number += step) {
        const std::string fault = seed.fault();
        if (fault.empty()) continue;
        allWell = false;
        std::printf("./test simulation --seed %s\n%s\n", std::to_string(seed.number).c_str(), fault.c_str());
    }
    return allWell;
}

// Each processor has a process of its own, which also looks for leaks when it ends.
bool Seed::runMany(std::uint64_t first, std::uint64_t count) {
    std::fflush(nullptr);
    const unsigned processes = std::max(1u, std::thread::hardware_concurrency());
    for (unsigned i = 0; i < processes; ++i) {
        if (fork() == 0) std::exit(runSome(first + i, first + count, processes) ? 0 : 1);
    }
    bool allWell = true;
    for (int status = 0; wait(&status) > 0;) allWell = allWell && status == 0;
    return allWell;
}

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
    return simulation.story.text() + (fault.empty() ? "All is well." : fault) + "\n";
}

}  // namespace marovell
