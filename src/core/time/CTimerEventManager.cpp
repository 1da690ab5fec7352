/*
 * Drives the timers from two sources: a platform timer for whole seconds, grouped by event type,
 * and the frame loop for fractional delays. Both signals end in CTimer::pass() with the seconds
 * gone by.
 */
#include "core/time/CTimerEventManager.h"

#include "core/SDefine.h"
#include "core/time/CTimer.h"

namespace marovell {

CTimerEventManager::CTimerEventManager() {
    m_second.onTick = {*this, [this] { onSecond(); }};
    World::current().loop().everyFrame({*this, [this](Duration) { onFrame(); }});
}

void CTimerEventManager::addEventListener(const std::string& type, CTimer& timer, bool isFractional) {
    (isFractional ? m_tenths : m_seconds[type]).add(timer, &CTimer::pass);
    if (!isFractional) m_second.start();
}

void CTimerEventManager::removeEventListener(const std::string& type, CTimer& timer, bool isFractional) {
    (isFractional ? m_tenths : m_seconds[type]).remove(timer, &CTimer::pass);
}

void CTimerEventManager::onSecond() {
    // Removing a timer does not stop the clock; the next tick does, once no type has timers left.
    // addEventListener() starts it again.
    if (std::ranges::all_of(m_seconds, [](const auto& ofType) { return ofType.second.empty(); })) m_second.stop();
    for (const auto& [type, timers] : m_seconds) {
        if (type == CTimer::TIMER || type == CTimer::TIMER_COMPLETE) {
            timers(1);
        } else if (!timers.empty()) {
            SDefine::s_trace("no timer fires for the event", type);
        }
    }
}

void CTimerEventManager::onFrame() {
    constexpr int framesOfATenth = 6;
    // Six frames make a tenth at 60 frames a second; at 30 they take 0.2 s, so fractional delays
    // last twice as long.
    m_frames = (m_frames + 1) % framesOfATenth;
    if (m_frames == 0) m_tenths(0.1);
}

}  // namespace marovell
