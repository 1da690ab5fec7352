/*
 * Ticks by asking the world's loop for one call at a time: a tick schedules the next before the
 * handler runs, and a run number makes calls that were scheduled before a stop or a new delay do
 * nothing.
 */
#include "platform/Timer.h"

#include "platform/World.h"

namespace marovell {
namespace {

constexpr Duration shortestBeat = 1ms;  // so that time passes between two ticks

Duration now() {
    return World::current().loop().now();
}

}  // namespace

Timer::Timer(Duration delay, int repeatCount) : m_delay(delay), m_repeatCount(repeatCount) {}

void Timer::start() {
    if (m_running || disposed()) return;
    m_running = true;
    schedule(now() + m_delay);
}

void Timer::stop() {
    m_running = false;
    ++m_run;
}

void Timer::reset() {
    stop();
    m_count = 0;
}

void Timer::delay(Duration delay) {
    m_delay = delay;
    if (!m_running) return;
    ++m_run;
    schedule(now() + m_delay);
}

void Timer::schedule(Duration due) {
    const auto whenDue = [this, due, run = m_run] {
        if (run == m_run) tick(due);
    };
    World::current().loop().after(due - now(), {*this, whenDue});
}

void Timer::tick(Duration due) {
    ++m_count;
    const bool last = m_repeatCount > 0 && m_count >= m_repeatCount;
    if (last) {
        stop();
    } else {
        const Duration beat = std::max(m_delay, shortestBeat);
        // With a delay of 100 ms, a tick due at 1000 that runs at 1030 puts the next at 1100; one
        // that runs at 1250 puts it at 1350.
        schedule((due + beat > now() ? due : now()) + beat);
    }
    const auto self = life();  // the handler may be the end of this timer
    const unsigned run = m_run;
    onTick();
    if (last && self->alive && run == m_run) onComplete();
}

}  // namespace marovell
