#pragma once

#include "friends/dialog/CBaseDialog.h"
#include "friends/dialog/CFriendHalfList.h"
#include "friends/dialog/CInviteFriendList.h"
#include "friends/dialog/CMyFriendList.h"
#include "friends/dialog/InviteMission.h"
#include "ui/scroll/CVRollingList.h"
#include "widgets/Tabs.h"

namespace marovell {

// The player's friends: those who play can be sent a gift, the others an invitation, one by one or all who are ticked.
// A guest is offered to sign in instead. Nobody sees the button of the buddies' tab yet.
//
// Other than most popups it outlasts its closing, held by the root view: it opens on the tab that it showed last, and
// tells of the invite mission's steps also when it is closed.
class CFriendsDialogView : public CBaseDialog {
public:
    static constexpr int FRIENDLIST_TAB = 1, SENDGIFT_TAB = 2, INVITE_TAB = 3;

    CFriendsDialogView();

    void refresh() override;
    void OnRefreshChangeList();  // something was sent, or the mission has moved on

    // Each shows its tab.
    void onSendGiftChangeList();
    void onInviteFrineList();

    // With `inPlace` the list of people to invite stays where it is.
    void showTab(int tab, bool inPlace = false);

private:
    void appear() override;
    void dismiss() override;

    void onTab(int tab);
    void setMyFriendList(const Friends& buddies);
    void showGiftTab();
    void showInviteTab(bool inPlace);
    void showConnectView();
    bool askForInvitable();  // unless they are there
    void selectAll();
    void markSelectAll(bool on);

    int m_iCurrentType = INVITE_TAB;
    bool m_bSelectCheck = false;
    bool m_bRecevieInviteFriend = false;  // the answer about the people to invite is being shown
    bool m_bFirst = true;                 // it has never been closed
    Tabs m_tabs;
    InviteMission m_mission{m_oGUI};
    std::shared_ptr<CClipEffect> m_signInLight;

    // Each is made when it is first shown.
    std::shared_ptr<CVRollingList<CMyFriendList, Friend>> m_oMyFriendList;
    std::shared_ptr<CVRollingList<CFriendHalfList, SFriendListInfo>> m_oFriendList;
    std::shared_ptr<CVRollingList<CInviteFriendList, Friend>> m_oInviteFriendList;
};

}  // namespace marovell
