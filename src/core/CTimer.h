#pragma once

#include <chrono>

#include "platform/Owner.h"

namespace marovell {

// A timer for what is in no hurry. All of them share one clock (see CTimerEventManager), so the first firing may come
// up to a second early. It fires a number of times in its life, or for ever with 0.
class CTimer : public Owner {
public:
    explicit CTimer(std::chrono::milliseconds delay, int repeatCount = 0);

    void addEventListener(Task listener) { m_listener = std::move(listener); }

    void start();  // begins the delay anew
    void stop();
    bool gs_bRunning() const { return m_bRunning; }

private:
    void pass(double seconds);

    double m_iDelay;  // in seconds
    int m_repeatCount;
    int m_fired = 0;
    double m_elapsed = 0;
    bool m_bRunning = false;
    Task m_listener;
};

}  // namespace marovell
