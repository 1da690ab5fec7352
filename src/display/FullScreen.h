#pragma once

#include <functional>
#include <utility>

#include "platform/Signal.h"
#include "platform/World.h"

namespace marovell {

// Whether the game fills the whole screen. A window puts its own `request` in place of the one that is granted at once,
// and reports what has come of it.
class FullScreen {
public:
    static FullScreen& current() { return World::current().single<FullScreen>(); }

    bool on() const { return m_on; }
    std::function<void(bool)> request = [this](bool on) { report(on); };

    void report(bool on) {
        if (std::exchange(m_on, on) != on) changed(on);
    }
    Signal<bool> changed;

private:
    bool m_on = false;
};

}  // namespace marovell
