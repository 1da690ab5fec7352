#include "platform/Timer.h"

#include "platform/World.h"

namespace marovell {

Timer::Timer(Duration delay, int repeatCount) : m_delay(delay), m_repeatCount(repeatCount) {}

void Timer::start() {
    if (m_running) return;
    m_running = true;
    schedule();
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
    schedule();
}

void Timer::schedule() {
    World::current().loop().after(m_delay, {*this, [this, run = m_run] {
                                                if (run == m_run) tick();
                                            }});
}

void Timer::tick() {
    ++m_count;
    const bool last = m_repeatCount > 0 && m_count >= m_repeatCount;
    if (last) {
        stop();
    } else {
        schedule();
    }
    const auto self = life();  // the handler may be the end of this timer
    const unsigned run = m_run;
    onTick();
    if (last && self->alive && run == m_run) onComplete();
}

}  // namespace marovell
