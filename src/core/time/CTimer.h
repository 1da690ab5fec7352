#pragma once

#include <chrono>
#include <string>
#include <string_view>

#include "platform/Owner.h"

namespace marovell {

// A timer for what is in no hurry. All of them share one clock (see CTimerEventManager), so the first firing may come
// up to a second early. It fires a number of times in its life, or for ever with 0.
class CTimer : public Owner {
public:
    static constexpr std::string_view TIMER = "timer", TIMER_COMPLETE = "timerComplete";

    explicit CTimer(std::chrono::milliseconds delay, int repeatCount = 0);

    // It has one listener, and is on the shared clock for as long. A timer of whole seconds only fires when the type is
    // one of the two above.
    void addEventListener(std::string_view type, Task listener);
    void removeEventListenr();
    const std::string& gs_strType() const { return m_strType; }

    void start();  // begins the delay anew
    void reset() { start(); }
    void stop();
    void dispatchEvent();  // fires now, and begins the delay anew

    bool delayCompare(double step = 1);  // lets seconds pass, and tells whether the delay is over
    bool repeatCompare();                // counts a firing, and stops after the last one

    bool gs_bRunning() const { return m_bRunning; }
    bool gs_bPoint() const { return m_iDelay != static_cast<long long>(m_iDelay); }  // the delay has a fraction

    // Nobody here calls these.
    double gs_iDelay() const { return m_iDelay; }
    void gs_iDelay(double seconds);
    int gs_repeatCount() const { return m_repeatCount; }
    void gs_repeatCount(int count) { m_repeatCount = count; }

private:
    friend class CTimerEventManager;
    void pass(double seconds);

    double m_iDelay;  // in seconds
    int m_repeatCount;
    int m_fired = 0;
    double m_elapsed = 0;
    bool m_bRunning = false;
    std::string m_strType;
    Task m_listener;
};

}  // namespace marovell
