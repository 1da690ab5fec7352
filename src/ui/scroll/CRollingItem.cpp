/*
 * Tells a tap from a drag by comparing the x where a touch ended with the x kept when it began, so
 * getTouch() needs to be given both phases.
 */
#include "ui/scroll/CRollingItem.h"

#include <cmath>

#include "core/SDefine.h"
#include "display/TouchEvent.h"

namespace marovell {

bool CRollingItem::getTouch(const TouchEvent& touch) {
    const double x = std::trunc(touch.place.x);
    if (touch.phase == TouchPhase::began) m_pressedX = x;
    return touch.phase == TouchPhase::ended && std::abs(x - m_pressedX) <= SDefine::MAX_DRAG_DIST;
}

}  // namespace marovell
