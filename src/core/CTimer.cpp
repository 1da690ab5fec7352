#include "core/CTimer.h"

#include "core/CTimerEventManager.h"

namespace marovell {

CTimer::CTimer(std::chrono::milliseconds delay, int repeatCount)
    : m_iDelay(delay.count() / 1000.), m_repeatCount(repeatCount) {}

void CTimer::start() {
    m_elapsed = 0;
    m_bRunning = true;
    CTimerEventManager::getInstance().passes(m_iDelay).add(*this, &CTimer::pass);
}

void CTimer::stop() {
    m_bRunning = false;
    CTimerEventManager::getInstance().passes(m_iDelay).remove(*this, &CTimer::pass);
}

void CTimer::pass(double seconds) {
    m_elapsed += seconds;
    if (m_elapsed < m_iDelay) return;
    m_elapsed = 0;
    if (++m_fired == m_repeatCount) stop();
    m_listener();
}

}  // namespace marovell
