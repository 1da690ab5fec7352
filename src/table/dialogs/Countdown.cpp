#include "table/dialogs/Countdown.h"

#include "platform/World.h"

namespace marovell {

Countdown::Countdown(const CGUIManager& layout, std::string_view group, Duration wholeTime, Task onRunOut)
    : m_oBar(layout.getParentChildObject(group, "timebar")),
      m_oLight(layout.getParentChildObject(group, "timebarlight")),
      m_nProgressWidth(m_oBar->width()),
      m_oTimer(wholeTime / allSteps),
      m_onRunOut(std::move(onRunOut)) {
    m_oTimer.onTick = {*this, [this] { step(); }};
}

void Countdown::start(int steps) {
    m_end = World::current().loop().now() + m_oTimer.delay() * steps;
    show(steps);
    if (!m_oTimer.running()) m_oTimer.start();
}

// Slow frames swallow ticks, and the server does not wait for them.
void Countdown::step() {
    const int stepsLeft = static_cast<int>((m_end - World::current().loop().now()) / m_oTimer.delay());
    show(stepsLeft);
    if (stepsLeft > 0) return;
    stop();
    m_onRunOut();
}

void Countdown::show(int stepsLeft) {
    m_oBar->width(m_nProgressWidth * std::clamp(stepsLeft, 1, allSteps) / allSteps);
    m_oLight->x(m_oBar->x() + m_oBar->width() - m_oLight->width() / 2);
}

}  // namespace marovell
