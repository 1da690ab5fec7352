#include "core/Awaited.h"

#include "core/CGlobalInfo.h"

namespace marovell {

ScreenWait::Screen ScreenWait::current() {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    return {global.isInGame(), global.isInGame() ? global.gs_oMyInfo().gs_llTableId : BigInt()};
}

ScreenWait::ScreenWait(bool coversScreen) : m_begun(World::current().loop().now()) {
    if (coversScreen) m_hold = WaitingAnimation::holdUnlessAtTable();
}

bool ScreenWait::end() {
    m_hold.reset();
    const bool isInTime = World::current().loop().now() - m_begun < longestWait;
    return !std::exchange(m_isOver, true) && isInTime && m_screen == current();
}

}  // namespace marovell
