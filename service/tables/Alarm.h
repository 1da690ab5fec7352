#pragma once

#include <functional>

#include "platform/Loop.h"
#include "platform/World.h"

namespace marovell::tables {

// Does a step, and tells of its error before that goes on to the caller.
inline void attempt(const std::function<void()>& step, Task onFailure) {
    try {
        step();
    } catch (...) {
        onFailure();
        throw;
    }
}

// Waits for one thing at a time: setting it again, cancelling or ending it forgets what it was set for.
class Alarm : public Owner {
public:
    // `onFailure` is told when what it rings for throws, before the error goes on to the loop.
    explicit Alarm(Task onFailure = {}) : m_onFailure(std::move(onFailure)) {}

    void set(Duration delay, std::function<void()> ring) {
        m_set = true;
        const auto due = [this, setting = ++m_settings, ring = std::move(ring)] {
            if (setting != m_settings) return;
            m_set = false;
            attempt(ring, m_onFailure);
        };
        World::current().loop().after(delay, {*this, due});
    }

    void cancel() {
        m_set = false;
        ++m_settings;
    }

    bool isSet() const { return m_set; }

private:
    Task m_onFailure;
    bool m_set = false;
    unsigned m_settings = 0;
};

}  // namespace marovell::tables
