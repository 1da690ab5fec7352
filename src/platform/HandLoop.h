#pragma once

#include "platform/Loop.h"

namespace marovell {

// A loop that a test turns by hand: time passes only in advance(), workers run inside the turn, random numbers come
// from the seed. The same seed and the same calls give the same run.
class HandLoop : public Loop {
public:
    explicit HandLoop(std::uint64_t seed = 1) : Loop(seed) {}

    // Lets time pass, with a turn at every moment at which something is due.
    void advance(Duration time);

    // Turns until a condition holds or the time is over; tells whether it holds.
    bool advanceUntil(const std::function<bool()>& condition, Duration atMost = 60s);

    // As on a slow machine: what is due sooner after a turn waits, and frames are left out.
    Duration turnTakes{0};

    // 2026-01-01 00:00:00 UTC when the loop starts, in a zone of its own choice.
    Duration date() const override { return startDate + now(); }
    Duration zoneOffset(Duration) const override { return zone; }
    Duration startDate = std::chrono::hours(24 * 20454);
    Duration zone{0};

    void work(std::function<void()> job, Task done) override;
};

}  // namespace marovell
