#pragma once

#include "friends/strip/CFriendListItem.h"
#include "platform/Loop.h"

namespace marovell {

// The strip below the game in a browser: five friends who play, paged with arrows, two to invite, who change every five
// minutes, and two ways into the friends dialog. It keeps only its places in the friend lists.
class CWebBottomFriendListView : public LayoutView, Notifier {
public:
    static constexpr Duration INVITEFRESH_TIME = std::chrono::minutes(5);

    CWebBottomFriendListView();

    // Dims the strip, which then takes no click.
    void showWaitinWindow() { show("oWaiting"); }
    void hideWaitingWindow() { show("oWaiting", false); }

    void refreshState();

    // Those who play, and those who can be invited, from one place in their list up to another, as far as there are
    // any.
    static Friends getFriendList(int iStartIdx, int iEndIdx);
    static Friends getNotFriendList(int iStartIdx, int iEndIdx);

private:
    using Slots = std::vector<std::shared_ptr<CFriendListItem>>;

    void start();
    void page(int by);  // as far as there are friends
    void onRefreshInvite();
    void showInvitable(int first);
    void hideSendgiftBtns(const CFriendListItem* but);

    Slots m_vAppFriendList, m_vNotAppFriendList;
    int m_iAppFriendCurrentIdx = 0, m_iNotAppFriendCurrentIdx = 0;
    bool m_bInviteFirst = false;  // the last pair is shown, so the first one is next
};

}  // namespace marovell
