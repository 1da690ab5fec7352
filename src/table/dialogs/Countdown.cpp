#include "table/dialogs/Countdown.h"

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
    m_stepsLeft = steps;
    show();
    if (!m_oTimer.running()) m_oTimer.start();
}

void Countdown::step() {
    --m_stepsLeft;
    show();
    if (m_stepsLeft > 0) return;
    stop();
    m_onRunOut();
}

void Countdown::show() {
    m_oBar->width(m_nProgressWidth * std::clamp(m_stepsLeft, 1, allSteps) / allSteps);
    m_oLight->x(m_oBar->x() + m_oBar->width() - m_oLight->width() / 2);
}

}  // namespace marovell
