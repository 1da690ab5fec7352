#pragma once

#include "friends/FriendActions.h"
#include "mvc/Notifier.h"
#include "widgets/LayoutView.h"

namespace marovell {

// A slot of the friend strip. Somebody who plays shows his level and chips, offers a gift as long as the pointer is
// over him, and opens his profile at a click. Somebody who doesn't can be invited, and an empty slot leads to all of
// those.
class CFriendListItem : public LayoutView, Notifier {
public:
    using Hovered = Callback<void(CFriendListItem&)>;

    explicit CFriendListItem(Hovered hovered);

    void refresh(const Friend& someone, bool bInvate);
    void refreshState();  // whether he can be sent something now
    void hideSendgiftBtn() { offerGift(false); }

private:
    void showFriend(const SFriendInfo& someone);
    void offerGift(bool offered);
    void onHover(const TouchEvent& pointer);
    void onTouch(const TouchEvent& touch);
    void onInvite();

    Friend m_oSFriendInfo;
    bool m_bInvite = false;
    bool m_bMine = false;
    Hovered m_fCallback;
};

}  // namespace marovell
