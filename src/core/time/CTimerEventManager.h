#pragma once

#include <map>
#include <string>

#include "platform/Signal.h"
#include "platform/Timer.h"
#include "platform/World.h"

namespace marovell {

class CTimer;

// The clock that all CTimers share. Those with a delay of whole seconds are passed once a second, the others at every
// sixth frame, which counts as a tenth of a second.
class CTimerEventManager : public Owner {
public:
    static constexpr std::chrono::milliseconds TIMEMILLISECOND = 1s, TIMESECOND = 1s, TIMEMINUTE = 1min,
                                               TIMETENTMINUTE = 10min;

    static CTimerEventManager& getInstance() { return World::current().single<CTimerEventManager>(); }

    void addEventListener(const std::string& type, CTimer& timer, bool isFractional);
    void removeEventListener(const std::string& type, CTimer& timer, bool isFractional);

private:
    friend class World;
    CTimerEventManager();
    void onSecond();
    void onFrame();

    // These tell their timers how much time has passed, in seconds.
    std::map<std::string, Signal<double>> m_seconds;  // by their types
    Signal<double> m_tenths;
    Timer m_second{TIMESECOND};
    int m_frames = 0;
};

}  // namespace marovell
