/*
 * Moves time by jumping from one due moment to the next, with a turn at each.
 */
#include "platform/HandLoop.h"

#include <algorithm>

namespace marovell {

void HandLoop::advance(Duration time) {
    const Duration end = now() + time;
    advanceUntil([] { return false; }, time);
    turn(end);
}

bool HandLoop::advanceUntil(const std::function<bool()>& condition, Duration atMost) {
    const Duration end = now() + atMost;
    while (!condition()) {
        const auto next = nextTurn();
        if (!next || *next > end) return false;
        // With turnTakes at 50ms, tasks due at 10ms and 30ms both run in one turn at 50ms.
        turn(std::clamp(now() + turnTakes, *next, end));
    }
    return true;
}

void HandLoop::work(std::function<void()> job, Task done) {
    guard(job);
    post(std::move(done));
}

}  // namespace marovell
