#pragma once

#include "friends/dialog/SendControls.h"
#include "ui/scroll/CRollingItem.h"

namespace marovell {

// The row of somebody who doesn't play yet. Its button invites him at once, and ticks him as its box does.
class CInviteFriendList : public CRollingItem {
public:
    CInviteFriendList();

    void refresh(const Friend& someone) { m_view->refresh(someone, personOf(*someone).gs_strName); }
    static void onSendGift(const Friend& someone) { sendToFriend(someone, CFriendListManager::KIND_INVITE); }

private:
    void onTouch(const TouchEvent& touch);

    const std::shared_ptr<SendControls> m_view = std::make_shared<SendControls>("inviterow");
    double m_pressedY = 0;
};

}  // namespace marovell
