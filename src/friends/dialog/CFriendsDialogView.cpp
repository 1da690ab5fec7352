/*
 * Runs a dialog with tabs for buddies, gifts and invitations. Every change of tab ends in showTab,
 * which hides all the parts and then shows those the chosen tab needs. The lists are made when
 * first shown and kept after that. The tab for invitations depends on a login and may first have
 * to ask the social network, whose answer leads back into the same path. The state of "select all"
 * is shared by the tabs and cleared at each showing.
 */
#include "friends/dialog/CFriendsDialogView.h"

#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "display/motion/Ticker.h"
#include "friends/dialog/FriendEntries.h"
#include "session/CJovModel.h"
#include "startup/social/CFBAPI.h"
#include "ui/clips/CClipEffect.h"
#include "ui/popup/CDialogManager.h"

namespace marovell {
namespace {

const SRollView buddyWindow{.width = 850, .height = 432, .itemWidth = 846, .itemHeight = 85, .iBufferNum = 5};
const SRollView giftWindow{.width = 850, .height = 361, .itemWidth = 811, .itemHeight = 89, .iBufferNum = 5};
const SRollView inviteWindow{.width = 434, .height = 361, .itemWidth = 406, .itemHeight = 89, .iBufferNum = 4};

template <class List>
List& listIn(Container& host, std::shared_ptr<List>& list, SRollView window) {
    // The list is a reference to the dialog's own pointer, so what is made here is found again
    // next time. The window is a copy, so setting the skin leaves the constants alone.
    if (!list) {
        window.strSkinId = "BlackJack_Popup_Scroll_Bar_btn";
        host.add(list = std::make_shared<List>(window));
        list->setDataprovide({});
    }
    return *list;
}

void sendToTicked(const Friends& friends, int kind) {
    // The ticks are read when the button is tapped. Without friends nothing is sent.
    if (!friends.empty()) CJovModel::current()->sendGift(FriendEntries::tickedOf(friends), kind);
}

}  // namespace

CFriendsDialogView::CFriendsDialogView()
    : CBaseDialog("frienddata"),
      m_tabs(*this, {"oFriendListBtn", "oSendGiftBtn", "oInviteBtn"},
             [this](int index) { onTab(FRIENDLIST_TAB + index); }),
      m_signInLight(loop("signInLight", "[F]FaceBookSignIn_IconLight_re")) {
    CFriendListManager& friends = CFriendListManager::getInstance();
    onTap("selectAll", [this] { selectAll(); });
    onTap("giftAll", [&friends] { sendToTicked(friends.gs_vFriendListUseThisApp(), friends.KIND_GIFT); });
    onTap("inviteAll", [&friends] { sendToTicked(friends.gs_vFriendListNotUseThisApp(), friends.KIND_INVITE); });
    onTap("connect", [this] {
        dismiss();
        sendNotification(SFacadeMessage::GOTO_FIRSTPAGE, true);
    });
}

void CFriendsDialogView::refresh() {
    // Any tab but that for gifts leads to the invitations, the friend list included.
    m_iCurrentType == SENDGIFT_TAB ? onSendGiftChangeList() : onInviteFrineList();
    m_mission.refresh();
}

void CFriendsDialogView::onSendGiftChangeList() {
    showTab(SENDGIFT_TAB);
}

void CFriendsDialogView::onInviteFrineList() {
    showTab(INVITE_TAB);
}

void CFriendsDialogView::OnRefreshChangeList() {
    // The mission is refreshed even while the dialog is closed; the tab is drawn again only if it
    // is open.
    if (m_iCurrentType == INVITE_TAB) m_mission.refresh();
    if (isOpen()) showTab(m_iCurrentType, true);
}

// It may have been closed while it still slid in.
void CFriendsDialogView::appear() {
    // Stopped before the position is set, or a slide still running could move the dialog away from
    // 0 again.
    Ticker::current().stop(*this);
    y(0);
    Popup::appear();
}

void CFriendsDialogView::dismiss() {
    m_signInLight->allStopEffect();
    // The exchange lets this notification go out only once for each time m_bFirst is set, however
    // often dismiss is called. It doesn't depend on the dialog being open, as the removal below
    // does.
    if (std::exchange(m_bFirst, false)) sendNotification(SFacadeMessage::TYPE_EVENT_START_EVENTPAGE);
    if (isOpen()) CDialogManager::getInstance().removePopUp(*this);
}

void CFriendsDialogView::onTab(int tab) {
    // A tap on the tab already chosen would otherwise fill its list anew and clear "select all".
    if (tab == m_iCurrentType) return;
    tab == SENDGIFT_TAB ? onSendGiftChangeList() : showTab(tab);
}

void CFriendsDialogView::showTab(int tab, bool inPlace) {
    m_iCurrentType = tab;
    // The tab row counts from 0, the constants from FRIENDLIST_TAB; the constructor's handler adds
    // the difference back.
    m_tabs.choose(tab - FRIENDLIST_TAB);
    // The lists below are filled with nothing selected, so the mark has to go too.
    markSelectAll(false);
    for (const char* id : {"oBuddyContainer", "giftTab", "inviteTab", "oFacebookFriendList", "selectAll",
                           "oFacebookConnectContainer", "oEmptyFriendsListContainer"}) {
        show(id, false);
    }
    show("BlackJack_Popup_Scroll_Bar", CGlobalInfo::getInstance().gs_bFBLogin());
    if (tab == FRIENDLIST_TAB) return setMyFriendList(CFriendListManager::getInstance().gs_vGameFriendListThisApp());
    tab == SENDGIFT_TAB ? showGiftTab() : showInviteTab(inPlace);
}

void CFriendsDialogView::setMyFriendList(const Friends& buddies) {
    show("oEmptyFriendsListContainer", buddies.empty());
    show("oBuddyContainer");
    listIn(get<Container>("oBuddyContainer"), m_oMyFriendList, buddyWindow)
        .chageProvide(FriendEntries::betweenHeadings(buddies));
}

void CFriendsDialogView::showGiftTab() {
    listIn(get<Container>("oListContainer"), m_oFriendList, giftWindow).refreshData(FriendEntries::toGift(false));
    CFriendListManager& friends = CFriendListManager::getInstance();
    // Buddies of the game count as well: the empty view appears only when both lists have nobody.
    const bool isAlone = friends.gs_vFriendListUseThisApp().empty() && friends.gs_vGameFriendListThisApp().empty();
    show("oEmptyFriendsListContainer", isAlone);
    for (const char* id : {"giftTab", "oFacebookFriendList", "giftAll", "selectAll"}) show(id, !isAlone);
}

void CFriendsDialogView::showInviteTab(bool inPlace) {
    if (!CGlobalInfo::getInstance().gs_bFBLogin()) return showConnectView();
    show("inviteTab");
    show("selectAll");
    // When the request is under way, the tab stays without its list until the answer calls back.
    // If askForInvitable returns false, the list is shown at once with what is known.
    if (!m_bRecevieInviteFriend && askForInvitable()) return;
    show("oFacebookFriendList");
    auto& list = listIn(get<Container>("oInviteContainer"), m_oInviteFriendList, inviteWindow);
    // In place, the list only gets new data; otherwise it gets a new provider, as when the player
    // comes to the tab.
    inPlace ? list.refreshData(FriendEntries::toInvite(false)) : list.chageProvide(FriendEntries::toInvite(false));
}

// Nobody signs in anew from a lobby or a table.
void CFriendsDialogView::showConnectView() {
    const std::string& game = CGlobalInfo::getInstance().gs_oMyInfo().gs_strGameId;
    const bool isAway = game == SDefine::GAMEID_BLACKJACK || game == SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT;
    get<Button>("connect").enabled(!isAway);
    m_signInLight->OnPlayEffect();
    show("oFacebookConnectContainer");
}

bool CFriendsDialogView::askForInvitable() {
    const auto show = [this] {
        // The flag makes showInviteTab skip the question while the answer is being shown;
        // otherwise it would ask again instead of showing the list. It is cleared right after, so
        // the next visit asks anew.
        m_bRecevieInviteFriend = true;
        onInviteFrineList();
        m_bRecevieInviteFriend = false;
    };
    return CFBAPI::getInstance()->onGetNotAppFriends({*this, show});
}

void CFriendsDialogView::selectAll() {
    markSelectAll(!m_bSelectCheck);
    // The gift list surely exists here, as showGiftTab makes it whenever this tab is chosen. The
    // list of invitations may still be missing while the answer is awaited, hence the check below;
    // toInvite is called in either case.
    if (m_iCurrentType == SENDGIFT_TAB) return m_oFriendList->refreshData(FriendEntries::toGift(m_bSelectCheck));
    Friends people = FriendEntries::toInvite(m_bSelectCheck);
    if (m_oInviteFriendList) m_oInviteFriendList->refreshData(std::move(people));
}

void CFriendsDialogView::markSelectAll(bool on) {
    // Sets the state and the mark in one step, so that the two can't differ.
    show("selectAllMark", m_bSelectCheck = on);
}

}  // namespace marovell
