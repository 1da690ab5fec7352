#pragma once

#include <cstdint>

#include "platform/Timer.h"

namespace marovell {

// The timer of a delayed call (see DelayCallManager).
class LocalTimer : public Timer {
public:
    using Timer::Timer;

    std::uint32_t Index = 0;  // the id of the call
    bool Protedted = false;   // the call goes on when all others are cleared

    bool Started() const { return running(); }
    void reset() {
        Timer::reset();
        Protedted = false;
    }

    int GetListenersCount() const { return bool(onTick) + bool(onComplete); }

    // Nobody here calls this.
    void removeListeners() { onTick = onComplete = nullptr; }
};

}  // namespace marovell
