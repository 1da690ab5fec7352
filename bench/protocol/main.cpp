#include <benchmark/benchmark.h>

#include <cstdio>
#include <cstdlib>

#include "Bench/Bet.h"
#include "Bench/Snapshot.h"
#include "protocol/ByteStream.h"

using namespace marovell;
using namespace marovell::Bench;

// Numbers stay 0: whatever they are, they take the same bytes and the same time.
static Snapshot snapshot() {
    Player player;
    player.id = "ten--bytes";
    player.name = "twelve-bytes";
    Bettor bettor;
    bettor.id = player.id;
    Hand hand;
    hand.cards.resize(4);
    hand.bettors.resize(2, bettor);
    Snapshot snapshot;
    snapshot.s0 = snapshot.s1 = snapshot.s2 = player.name;
    snapshot.players.resize(5, player);
    snapshot.hands.resize(8, hand);
    return snapshot;
}

static Bet bet() {
    Bet bet;
    bet.id = "ten--bytes";
    return bet;
}

template <class Run>
static void add(const std::string& name, Run run) {
    const auto repeat = [run](benchmark::State& state) mutable {
        for (auto _ : state) run();
    };
    benchmark::RegisterBenchmark(name.c_str(), repeat)->MinTime(0.05)->Repetitions(5);
}

// Encoding fills memory that is ready; decoding makes a new message.
template <class Message>
static void measure(const std::string& name, const Message& message) {
    const auto bytes = std::make_shared<ByteStream>();
    message.Save(*bytes);
    std::printf("%s mine size %zu bytes\n", name.c_str(), bytes->written().size());
    add(name + " mine encode", [message, to = ByteStream()]() mutable {
        to.clear();
        message.Save(to);
        benchmark::ClobberMemory();
    });
    add(name + " mine decode", [bytes] {
        Message read;
        bytes->rewind();
        if (!read.Load(*bytes)) std::abort();
        benchmark::DoNotOptimize(read);
    });
}

struct Medians : benchmark::BenchmarkReporter {
    bool ReportContext(const Context&) override { return true; }
    void ReportRuns(const std::vector<Run>& runs) override {
        for (const Run& run : runs) {
            if (run.aggregate_name != "median") continue;
            std::printf("%s %.1f ns\n", run.run_name.function_name.c_str(), run.GetAdjustedCPUTime());
        }
    }
};

// Cases are codec-snapshot and codec-bet; codec means both.
int main(int count, char** names) {
    for (int i = 1; i < count; ++i) {
        const std::string name = names[i];
        if (name == "codec" || name == "codec-snapshot") measure("codec-snapshot", snapshot());
        if (name == "codec" || name == "codec-bet") measure("codec-bet", bet());
    }
    Medians medians;
    benchmark::RunSpecifiedBenchmarks(&medians);
}
