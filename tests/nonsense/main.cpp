#include <gtest/gtest.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <cstdio>
#include <map>
#include <thread>

#include "nonsense/Ordeal.h"

namespace marovell {
namespace {

constexpr Duration longOrdeal = 3min;

// Of the seeds that went well, in memory that all processes share.
struct Totals {
    std::atomic<long> seeds, heard, nonsense;
};

bool runOne(long seed, bool tellsStory, Totals& totals) {
    Ordeal ordeal(seed, tellsStory);
    const std::string faults = ordeal.run(longOrdeal);
    std::fputs(faults.c_str(), stdout);
    if (!faults.empty()) return false;
    ++totals.seeds;
    totals.heard += ordeal.count().heard;
    totals.nonsense += ordeal.count().nonsense;
    return true;
}

// Each seed has a process of its own, so that the others go on after a crash.
bool runMany(long first, long count, std::size_t atOnce) {
    Totals& totals =
        *new (mmap(nullptr, sizeof(Totals), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0)) Totals;
    std::map<pid_t, long> running;
    bool allWell = true;
    for (long next = first; next < first + count || !running.empty();) {
        std::fflush(nullptr);
        if (next < first + count && running.size() < atOnce) {
            const pid_t process = fork();
            if (process == 0) std::exit(runOne(next, false, totals) ? 0 : 1);
            running[process] = next++;
            continue;
        }
        int status = 0;
        const long seed = running.extract(wait(&status)).mapped();
        if (status != 0) std::printf("\nfailed: ./test nonsense --seed %ld\n", seed);
        allWell = allWell && status == 0;
    }
    std::printf("\n%ld of %ld seeds went well, with %ld messages of the server and %ld of nonsense\n",
                totals.seeds.load(), count, totals.heard.load(), totals.nonsense.load());
    return allWell;
}

}  // namespace
}  // namespace marovell

// Without arguments it runs as any test program.
//
//     nonsense-tests --seed 123            tells every message and press of this seed as it happens
//     nonsense-tests --seeds 1 1000 [4]    runs so many from the first one on, so many at once, and tells which fail
int main(int count, char** words) {
    const std::string_view verb = count > 2 ? words[1] : "";
    const auto number = [&](int index) { return std::atol(words[index]); };
    if (verb == "--seed") {
        marovell::Totals totals;
        return marovell::runOne(number(2), true, totals) ? 0 : 1;
    }
    if (verb == "--seeds" && count > 3) {
        const long atOnce = count > 4 ? number(4) : std::thread::hardware_concurrency();
        return marovell::runMany(number(2), number(3), std::max(1l, atOnce)) ? 0 : 1;
    }
    testing::InitGoogleTest(&count, words);
    return RUN_ALL_TESTS();
}
