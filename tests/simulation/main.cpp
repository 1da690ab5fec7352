#include <gtest/gtest.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <string_view>
#include <thread>

#include "simulation/LiveMemory.h"
#include "simulation/Newcomer.h"
#include "simulation/Regular.h"
#include "simulation/Seed.h"

// Without arguments it runs as any test program.
//
//     simulation-tests --seed 123         tells all that happens with this seed
//     simulation-tests --seed 123 logs    and what the games wrote into their logs
//     simulation-tests --seeds 1 10000    runs so many from the first one on, and tells which fail and what was played;
//                                         on all processors, or in as many processes as a third number says
//     simulation-tests --newcomer 123     tells how a new player fares in her first two weeks
//     simulation-tests --newcomers 1 20   lets so many begin, and tells what they don't meet
//     simulation-tests --tables 200       enters and leaves so many, and tells what stays in memory
int main(int count, char** words) {
    using namespace marovell;
    keepFreedMemory();
    const std::string_view verb = count > 2 ? words[1] : "";
    const auto number = [&](int index) { return std::strtoull(words[index], nullptr, 10); };
    if (verb == "--seed") return Seed{number(2)}.tell(count > 3 ? Story::Detail::logs : Story::Detail::events) ? 0 : 1;
    if (verb == "--seeds" && count > 3) {
        const auto begin = std::chrono::steady_clock::now();
        Census census;
        const std::size_t atOnce = count > 4 ? number(4) : std::thread::hardware_concurrency();
        const bool allWell = Seed::runMany(number(2), number(3), std::max<std::size_t>(1, atOnce), census);
        const std::chrono::duration<double> time = std::chrono::steady_clock::now() - begin;
        std::fputs(census.report().c_str(), stdout);
        std::printf("%s seeds in %.1f s: %s\n", words[3], time.count(), allWell ? "all is well" : "some failed");
        return allWell ? 0 : 1;
    }
    if (verb == "--newcomer") return Newcomer::tellLife(number(2)) ? 0 : 1;
    if (verb == "--newcomers" && count > 3) return Newcomer::runMany(number(2), number(3)) ? 0 : 1;
    if (verb == "--tables") {
        const std::string fault = Regular().visitTables(int(number(2)));
        std::puts(fault.empty() ? "Nothing grows." : fault.c_str());
        return fault.empty() ? 0 : 1;
    }
    testing::InitGoogleTest(&count, words);
    return RUN_ALL_TESTS();
}
