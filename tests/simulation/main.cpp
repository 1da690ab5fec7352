#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <string_view>
#include <thread>

#include "simulation/Seed.h"

namespace marovell {
namespace {

// Runs every step-th seed of a row and tells how many fail.
int run(std::uint64_t first, std::uint64_t end, std::uint64_t step) {
    int failures = 0;
    for (Seed seed{first}; seed.number < end; seed.number += step) {
        const std::string fault = seed.fault();
        if (fault.empty()) continue;
        std::fprintf(stderr, "--seed %s: %s\n", std::to_string(seed.number).c_str(), fault.c_str());
        ++failures;
    }
    return failures;
}

// On all processors, each with a process of its own.
bool runAll(std::uint64_t first, std::uint64_t count) {
    const auto begin = std::chrono::steady_clock::now();
    const unsigned processes = std::max(1u, std::thread::hardware_concurrency());
    for (unsigned i = 0; i < processes; ++i) {
        if (fork() == 0) std::_Exit(run(first + i, first + count, processes) > 0);
    }
    bool allWell = true;
    for (int status = 0; wait(&status) > 0;) allWell = allWell && status == 0;
    const std::chrono::duration<double> time = std::chrono::steady_clock::now() - begin;
    std::fprintf(stderr, "%s seeds in %.1f s: %s\n", std::to_string(count).c_str(), time.count(),
                 allWell ? "all is well" : "some failed");
    return allWell;
}

}  // namespace
}  // namespace marovell

// Without arguments it runs as any test program.
//
//     simulation-tests --seed 123         tells all that happens with this seed
//     simulation-tests --seed 123 logs    and what the games wrote into their logs
//     simulation-tests --seeds 1 10000    runs so many from the first one on, and tells which fail
int main(int count, char** words) {
    using namespace marovell;
    const std::string_view verb = count > 2 ? words[1] : "";
    const auto number = [&](int index) { return std::strtoull(words[index], nullptr, 10); };
    if (verb == "--seed") {
        std::fputs(Seed{number(2)}.story(count > 3 ? Story::Detail::logs : Story::Detail::events).c_str(), stdout);
        return 0;
    }
    if (verb == "--seeds" && count > 3) return runAll(number(2), number(3)) ? 0 : 1;
    testing::InitGoogleTest(&count, words);
    return RUN_ALL_TESTS();
}
