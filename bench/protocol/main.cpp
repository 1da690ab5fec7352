/*
 * Measures the size of two messages and the time to encode and decode them. Each is built with
 * fixed sizes, filled with random values through the description of its fields, and checked by a
 * round trip. That check and the size come at once, while the timings are only registered and run
 * together at the end, under a reporter that prints their medians.
 */
#include <benchmark/benchmark.h>

#include <cstdio>
#include <cstdlib>
#include <set>

#include "Bench/Bet.h"
#include "Bench/Snapshot.h"
#include "protocol/ByteStream.h"
#include "protocol/FieldValue.h"

using namespace marovell;
using namespace marovell::Bench;

// Gives a message the values that the other encoders are measured with. Texts and lists keep their sizes.
class Filler {
public:
    void set(const AnyRecord<std::byte>& record) {
        for (const MessageField& field : record.type.required) {
            withValue(field, record.object, [this](auto&& value) { set(value); });
        }
    }

private:
    void set(const AnyRecords<std::byte>& records) {
        // Resizes to the count the list already has, to get the address of its first record. The
        // others follow at steps of recordSize bytes.
        std::byte* const first = records.vector.resize(records.object, records.count());
        for (std::size_t i = 0; i < records.count(); ++i) set({records.type, first + i * records.vector.recordSize});
    }
    template <class Type>
    void set(std::span<Type> run) {
        set(run.front());
    }
    template <class Type>
    void set(std::vector<Type>& list) {
        for (Type& value : list) set(value);
    }
    void set(std::string& text) {
        for (char& letter : text) letter = static_cast<char>('a' + random(26));
    }
    void set(bool& value) { value = random(2); }
    void set(std::int32_t& card) { card = random(52); }
    void set(Int64& money) { money = 100 * random(65536); }
    // Takes the numbers that are left: for bool, std::int32_t and Int64 the plain overloads above
    // win over a template.
    void set(Numeric auto& number) { number = random(65536); }

    // Uses the upper 16 bits of the state, so below can be 65536 at most to good effect. From
    // state 1 the first draw is 15496, which makes an amount of 1,549,600.
    int random(int below) { return ((m_state = m_state * 1664525 + 1013904223) >> 16) % below; }

    std::uint32_t m_state = 1;
};

// Sets the sizes that the filler keeps: 5 players, and 8 hands of 4 cards and 2 bettors each,
// which makes 16 bettors.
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
    // The benchmark runs long after this function has returned, so it owns a copy of what it runs.
    // It is mutable because the encoder changes its own stream.
    const auto repeat = [run](benchmark::State& state) mutable {
        for (auto _ : state) run();
    };
    // Five repetitions, of at least 0.05 seconds each, make the library report the median that the
    // reporter waits for.
    benchmark::RegisterBenchmark(name.c_str(), repeat)->MinTime(0.05)->Repetitions(5);
}

// Encoding fills memory that is ready; decoding makes a new message.
template <class Message>
static void measure(const std::string& name, Message message, Filler& filler) {
    // Writes straight into the message through a raw pointer, and has to come before Save, so that
    // the bytes hold these values.
    filler.set({Message::s_class, reinterpret_cast<std::byte*>(&message)});
    const auto bytes = std::make_shared<ByteStream>();
    message.Save(*bytes);
    // The messages are compared by their JSON. A codec that loses something ends the program here,
    // before it is timed.
    if (Message read; !read.Load(*bytes) || read.toJsonString() != message.toJsonString()) std::abort();
    std::printf("%s mine size %zu bytes\n", name.c_str(), bytes->written().size());
    add(name + " mine encode", [message, to = ByteStream()]() mutable {
        // Each round writes from the start again, or the stream would grow with every iteration.
        to.clear();
        message.Save(to);
        // Makes the compiler treat the written memory as read, so it can't drop the encoding.
        benchmark::ClobberMemory();
    });
    add(name + " mine decode", [bytes] {
        Message read;
        // The check above and each earlier round have read from this shared stream, so it goes
        // back to its start first.
        bytes->rewind();
        if (!read.Load(*bytes)) std::abort();
        benchmark::DoNotOptimize(read);
    });
}

struct Medians : benchmark::BenchmarkReporter {
    bool ReportContext(const Context&) override { return true; }
    void ReportRuns(const std::vector<Run>& runs) override {
        for (const Run& run : runs) {
            // The library also reports the single repetitions and other aggregates, which are
            // passed over.
            if (run.aggregate_name != "median") continue;
            std::printf("%s %.1f ns\n", run.run_name.function_name.c_str(), run.GetAdjustedCPUTime());
        }
    }
};

// Cases are codec-snapshot and codec-bet; codec means both.
int main(int count, char** names) {
    const std::set<std::string> wanted(names + 1, names + count);
    const auto wants = [&](const char* name) { return wanted.contains("codec") || wanted.contains(name); };
    const bool wantsSnapshot = wants("codec-snapshot"), wantsBet = wants("codec-bet");
    if (!wantsSnapshot && !wantsBet) return 0;

    // Both messages draw from one sequence, so the bet gets other values when the snapshot was
    // filled before it.
    Filler filler;
    if (wantsSnapshot) measure("codec-snapshot", snapshot(), filler);
    if (wantsBet) measure("codec-bet", bet(), filler);
    Medians medians;
    benchmark::RunSpecifiedBenchmarks(&medians);
}
