#include "core/CTimerEventManager.h"

#include <cmath>

namespace marovell {

CTimerEventManager::CTimerEventManager() : m_second(1s) {
    m_second.onTick = {*this, [this] { onSecond(); }};
    World::current().loop().everyFrame({*this, [this](Duration) { onFrame(); }});
}

Signal<double>& CTimerEventManager::passes(double delay) {
    if (delay != std::floor(delay)) return m_tenths;
    m_second.start();
    return m_seconds;
}

void CTimerEventManager::onSecond() {
    if (m_seconds.empty()) m_second.stop();
    m_seconds(1);
}

void CTimerEventManager::onFrame() {
    m_frames = (m_frames + 1) % 6;
    if (m_frames == 0) m_tenths(0.1);
}

}  // namespace marovell
