/*
 * Counts the time that the shared clock passes in and calls the listener when the delay is over.
 * Registration and running are separate: addEventListener() puts the timer on the clock, but
 * pass() ignores the time until start().
 */
#include "core/time/CTimer.h"

#include "core/time/CTimerEventManager.h"

namespace marovell {

CTimer::CTimer(std::chrono::milliseconds delay, int repeatCount)
    : m_iDelay(delay.count() / 1000.), m_repeatCount(repeatCount) {}

void CTimer::addEventListener(std::string_view type, Task listener) {
    // Must come before the type changes, because the clock finds the old entry by the old type.
    removeEventListenr();
    m_strType = type;
    m_listener = std::move(listener);
    CTimerEventManager::getInstance().addEventListener(m_strType, *this, gs_bPoint());
}

void CTimer::removeEventListenr() {
    CTimerEventManager::getInstance().removeEventListener(m_strType, *this, gs_bPoint());
    m_listener = {};
}

void CTimer::start() {
    m_elapsed = 0;
    m_bRunning = true;
}

void CTimer::stop() {
    m_elapsed = 0;
    m_bRunning = false;
}

// With a fraction more or less it belongs on the other clock.
void CTimer::gs_iDelay(double seconds) {
    // A copy, since removing the listener also empties m_listener. The removal needs the old delay
    // too, as gs_bPoint() picks the clock by it.
    const Task listener = m_listener;
    removeEventListenr();
    m_iDelay = seconds;
    if (listener) addEventListener(m_strType, listener);
}

void CTimer::dispatchEvent() {
    m_elapsed = 0;
    m_listener();
}

bool CTimer::delayCompare(double step) {
    m_elapsed += step;
    if (m_elapsed < m_iDelay) return false;
    // Time beyond the delay is dropped, not carried into the next round.
    m_elapsed = 0;
    return true;
}

bool CTimer::repeatCompare() {
    // The first firing counts as 1, so a repeat count of 0 is not met. start() leaves m_fired
    // alone, so a restart grants no new firings.
    if (++m_fired != m_repeatCount) return false;
    stop();
    return true;
}

void CTimer::pass(double seconds) {
    if (!m_bRunning || !delayCompare(seconds)) return;
    // Takes the timer off the clock before the last call but keeps m_listener, which
    // dispatchEvent() still needs.
    if (repeatCompare()) CTimerEventManager::getInstance().removeEventListener(m_strType, *this, gs_bPoint());
    dispatchEvent();
}

}  // namespace marovell
