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

void CTimer::removeEventListenr() {
    stop();
    m_listener = {};
}

void CTimer::gs_iDelay(double seconds) {
    const bool wasRunning = m_bRunning;
    stop();
    m_iDelay = seconds;
    if (wasRunning) start();
}

void CTimer::dispatchEvent() {
    m_elapsed = 0;
    m_listener();
}

bool CTimer::delayCompare(double step) {
    m_elapsed += step;
    if (m_elapsed < m_iDelay) return false;
    m_elapsed = 0;
    return true;
}

bool CTimer::repeatCompare() {
    if (++m_fired != m_repeatCount) return false;
    stop();
    return true;
}

void CTimer::pass(double seconds) {
    if (!delayCompare(seconds)) return;
    repeatCompare();
    dispatchEvent();
}

}  // namespace marovell
