#include "friends/dialog/CInviteFriendList.h"

#include <cmath>

namespace marovell {

CInviteFriendList::CInviteFriendList() {
    add(m_view);
    for (const char* id : {"tick", "send"}) m_view->get(id).touched().add(*this, &CInviteFriendList::onTouch);
    m_view->onTap("send", [this] { onSendGift(m_view->shown()); });
}

void CInviteFriendList::onTouch(const TouchEvent& touch) {
    constexpr double shortestDrag = 5;
    if (touch.phase == TouchPhase::began) m_pressedY = touch.place.y;
    if (touch.phase == TouchPhase::ended && std::abs(touch.place.y - m_pressedY) < shortestDrag) m_view->toggle();
}

}  // namespace marovell
