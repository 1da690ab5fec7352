#pragma once

#include "platform/Signal.h"
#include "platform/Timer.h"
#include "platform/World.h"

namespace marovell {

// The clock that all CTimers share. Those with a delay of whole seconds are passed once a second, the others at every
// sixth frame, which counts as a tenth of a second.
class CTimerEventManager : public Owner {
public:
    static CTimerEventManager& getInstance() { return World::current().single<CTimerEventManager>(); }

    // Tells the timers of such a delay how much time has passed, in seconds.
    Signal<double>& passes(double delay);

private:
    friend class World;
    CTimerEventManager();
    void onSecond();
    void onFrame();

    Signal<double> m_seconds;
    Signal<double> m_tenths;
    Timer m_second;
    int m_frames = 0;
};

}  // namespace marovell
