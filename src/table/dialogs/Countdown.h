#pragma once

#include "platform/Timer.h"
#include "ui/layout/CGUIManager.h"

namespace marovell {

// The gauge of a dialog that doesn't wait for ever: its bar shrinks step by step, with a light at its end. It has a
// timer of its own, so nothing but stop() keeps it from running out.
class Countdown : public Owner {
public:
    static constexpr int allSteps = 120;

    // The bar "timebar" of the group is full in the layout.
    Countdown(const CGUIManager& layout, std::string_view group, Duration wholeTime, Task onRunOut);

    void start(int steps = allSteps);  // a timer that runs goes on
    void stop() { m_oTimer.stop(); }

private:
    void step();
    void show(int stepsLeft);
    void onDispose() override { stop(); }

    std::shared_ptr<Node> m_oBar, m_oLight;
    double m_nProgressWidth;
    Duration m_end{};
    Timer m_oTimer;
    Task m_onRunOut;
};

}  // namespace marovell
