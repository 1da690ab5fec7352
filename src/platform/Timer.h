#pragma once

#include "platform/Loop.h"

namespace marovell {

// A timer in real time: it runs on while the display rests. It calls back after every delay, `repeatCount` times or for
// ever with 0. A tick that is a little late doesn't move the next; after a stall it fires once, not once for every
// delay missed.
class Timer : public Owner {
public:
    explicit Timer(Duration delay, int repeatCount = 0);

    Callback<void()> onTick;
    Callback<void()> onComplete;  // after the last of a limited number of ticks

    void start();
    void stop();   // keeps the count
    void reset();  // stops and sets the count back to 0

    bool running() const { return m_running; }
    int currentCount() const { return m_count; }
    Duration delay() const { return m_delay; }
    void delay(Duration delay);  // a running timer starts its delay anew

private:
    void schedule(Duration due);
    void tick(Duration due);
    void onDispose() override { stop(); }

    Duration m_delay;
    const int m_repeatCount;
    int m_count = 0;
    bool m_running = false;
    unsigned m_run = 0;  // tells ticks of an earlier start apart
};

}  // namespace marovell
