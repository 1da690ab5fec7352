#include <gtest/gtest.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <string_view>

#include "simulation/Seed.h"

namespace marovell {
namespace {

int run(std::uint64_t first, std::uint64_t count) {
    const auto begin = std::chrono::steady_clock::now();
    int failures = 0;
    for (Seed seed{first}; seed.number < first + count; ++seed.number) {
        const std::string fault = seed.fault();
        if (fault.empty()) continue;
        std::printf("--seed %llu: %s\n", static_cast<unsigned long long>(seed.number), fault.c_str());
        std::fflush(stdout);
        ++failures;
    }
    const std::chrono::duration<double> time = std::chrono::steady_clock::now() - begin;
    std::printf("%llu seeds in %.1f s, %d of them failed\n", static_cast<unsigned long long>(count), time.count(),
                failures);
    return failures > 0;
}

}  // namespace
}  // namespace marovell

// Without arguments it runs as any test program.
//
//     simulation-tests --seed 123         tells all that happens with this seed
//     simulation-tests --seeds 1 10000    runs so many from the first one on, and tells which fail
int main(int count, char** words) {
    using namespace marovell;
    const std::string_view verb = count > 1 ? words[1] : "";
    const auto number = [&](int index) { return std::strtoull(words[index], nullptr, 10); };
    if (verb == "--seed" && count == 3) {
        std::fputs(Seed{number(2)}.story().c_str(), stdout);
        return 0;
    }
    if (verb == "--seeds" && count == 4) return run(number(2), number(3));
    testing::InitGoogleTest(&count, words);
    return RUN_ALL_TESTS();
}
