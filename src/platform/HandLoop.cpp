#include "platform/HandLoop.h"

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
        turn(*next);
    }
    return true;
}

void HandLoop::work(std::function<void()> job, Task done) {
    post({m_workers, [this, job = std::move(job), done = std::move(done)] {
              guard(job);
              done();
          }});
}

}  // namespace marovell
