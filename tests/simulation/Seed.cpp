#include "simulation/Seed.h"

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>

#include "simulation/LiveMemory.h"
#include "simulation/Simulation.h"

namespace marovell {

// Every step-th seed of a row.
static bool runSome(std::uint64_t first, std::uint64_t end, std::uint64_t step, Census& census, bool repeats) {
    bool allWell = true;
    for (Seed seed{first}; seed.number < end; seed.number += step) {
        const std::string fault = seed.fault(census, repeats);
        if (fault.empty()) continue;
        allWell = false;
        std::printf("./test simulation --seed %s\n%s\n", std::to_string(seed.number).c_str(), fault.c_str());
        std::fflush(stdout);
    }
    return allWell;
}

// Each process also looks for leaks when it ends. It leaves its census in a file.
bool Seed::runMany(std::uint64_t first, std::uint64_t count, std::size_t atOnce, Census& census, bool repeats) {
    std::fflush(nullptr);
    std::vector<std::FILE*> files(atOnce);
    for (std::size_t i = 0; i < files.size(); ++i) {
        files[i] = std::tmpfile();
        if (fork() != 0) continue;
        Census own;
        const bool allWell = runSome(first + i, first + count, files.size(), own, repeats);
        std::fputs(own.save().c_str(), files[i]);
        std::exit(allWell ? 0 : 1);
    }
    bool allWell = true;
    for (int status = 0; wait(&status) > 0;) {
        if (WIFSIGNALED(status)) std::printf("A process has ended by the signal %d.\n", WTERMSIG(status));
        allWell = allWell && status == 0;
    }
    for (std::FILE* const file : files) {
        std::rewind(file);
        for (char line[1000]; std::fgets(line, sizeof line, file);) census.addSaved(line);
        std::fclose(file);
    }
    return allWell;
}

std::string Seed::fault(Census& census, bool repeats) const {
    std::size_t left = 0, story = 0;
    // What the program keeps from its first use of something is no leak: the next run leaves nothing more.
    for (int runs = 0; runs < 4; ++runs) {
        std::string counted;
        counted.reserve(1000);  // so that it is one object, before and after
        const std::size_t before = liveObjects();
        {
            Census own;
            Simulation simulation({.seed = number, .story = repeats ? Story::Detail::logs : Story::Detail::none}, own);
            std::string fault = simulation.run();
            const std::size_t earlier = std::exchange(story, std::hash<std::string>()(simulation.story.text()));
            if (fault.empty() && runs > 0 && story != earlier) fault = "it went another way when it ran again";
            counted.append(own.save());
            if (!fault.empty()) return census.addSaved(counted), fault;
        }
        left = std::max(liveObjects(), before) - before;
        if (runs == 0) census.addSaved(counted);
        if (left == 0 && (runs > 0 || !repeats)) return {};
    }
    return std::to_string(left) + " objects are left in memory";
}

bool Seed::tell(Story::Detail detail) const {
    Census census;
    Simulation simulation({.seed = number, .story = detail}, census);
    const std::string fault = simulation.run();
    std::printf("%s%s\n", simulation.story.text().c_str(), fault.empty() ? "All is well." : fault.c_str());
    return fault.empty();
}

}  // namespace marovell
