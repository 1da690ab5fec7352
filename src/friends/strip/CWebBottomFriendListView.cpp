/*
 * Lays out the slots and moves two windows over the manager's friend lists. The arrows call
 * page(), which shifts the window of those who play, and a repeating timer moves the pair to
 * invite. Both windows are cut by sliceOf() and put into the slots by fillSlots(), which copes
 * with lists that are too short. The hovered slot reports back, so that only one gift button shows
 * at a time.
 */
#include "friends/strip/CWebBottomFriendListView.h"

#include "core/CApplicationFacade.h"
#include "core/SFacadeMessage.h"
#include "friends/dialog/CFriendsDialogView.h"

namespace marovell {
namespace {

constexpr int appSlots = 5, inviteSlots = 2;
// Far more than is needed to reach either end; page() clamps the step to the first or the last
// place.
constexpr int toTheEnd = 1'000'000;

constexpr std::pair<std::string_view, int> stripArrows[] = {
    {"btn_ListArrow_Left1", -1}, {"btn_ListArrow_Left2", -appSlots}, {"btn_ListArrow_Left3", -toTheEnd},
    {"btn_ListArrow_Right1", 1}, {"btn_ListArrow_Right2", appSlots}, {"btn_ListArrow_Right3", toTheEnd},
};

constexpr std::pair<std::string_view, int> stripMenu[] = {{"btn_Menu_Gift", CFriendsDialogView::SENDGIFT_TAB},
                                                          {"btn_Menu_Invite", CFriendsDialogView::INVITE_TAB}};

// Both ends are clamped to the list: of 12 friends, 10 to 15 gives the last two, and a start past
// the end gives none. The larger of start and end is used so that the range can't run backwards.
Friends sliceOf(const Friends& friends, int start, int end) {
    const auto at = [&](int index) { return friends.begin() + std::clamp(index, 0, int(friends.size())); };
    return {at(start), at(std::max(start, end))};
}

void fillSlots(const std::vector<std::shared_ptr<CFriendListItem>>& slots, Friends friends, bool invites) {
    // Fills up with null, which a slot shows as empty: three friends in five slots leave the last
    // two empty.
    friends.resize(slots.size());
    for (std::size_t index = 0; index < slots.size(); ++index) slots[index]->refresh(friends[index], invites);
}

}  // namespace

CWebBottomFriendListView::CWebBottomFriendListView() : LayoutView("friendstrip") {
    const CFriendListItem::Hovered hovered{*this, [this](CFriendListItem& slot) { hideSendgiftBtns(&slot); }};
    // Numbers 1 to 5 are for friends who play, 6 and 7 for those to invite. They have to match the
    // ids "slot1" to "slot7" in the layout.
    for (int number = 1; number <= appSlots + inviteSlots; ++number) {
        const auto slot = std::make_shared<CFriendListItem>(hovered);
        const bool invites = number > appSlots;
        slot->refresh(nullptr, invites);
        (invites ? m_vNotAppFriendList : m_vAppFriendList).push_back(slot);
        get<Container>("slot" + std::to_string(number)).add(slot);
    }
    for (const auto& [id, by] : stripArrows) onTap(id, [this, by] { page(by); });
    for (const auto& [id, tab] : stripMenu) {
        onTap(id, [this, tab] { sendNotification(SFacadeMessage::DIALOG_SHOW_FRIENDSVIEW, int(tab)); });
    }
    // The pointer over the background has left the slots, so no slot is spared and every gift
    // button goes.
    const auto onBackground = [this](const TouchEvent& pointer) {
        if (pointer.phase == TouchPhase::hover) hideSendgiftBtns(nullptr);
    };
    get("Facebook_BG2").pointed().add({*this, onBackground});
    // Until start() runs, the slots show the empty state they were given above.
    World::current().loop().after(3ms, {*this, [this] { start(); }});
}

Friends CWebBottomFriendListView::getFriendList(int iStartIdx, int iEndIdx) {
    return sliceOf(CFriendListManager::getInstance().gs_vFriendListUseThisApp(), iStartIdx, iEndIdx);
}

Friends CWebBottomFriendListView::getNotFriendList(int iStartIdx, int iEndIdx) {
    return sliceOf(CFriendListManager::getInstance().gs_vFriendListNotUseThisApp(), iStartIdx, iEndIdx);
}

void CWebBottomFriendListView::start() {
    page(0);
    showInvitable(0);
    World::current().loop().after(INVITEFRESH_TIME, {*this, [this] { onRefreshInvite(); }});
}

void CWebBottomFriendListView::page(int by) {
    const Friends& friends = CFriendListManager::getInstance().gs_vFriendListUseThisApp();
    // The last place still fills all slots: 12 friends allow 0 to 7, so five on from 5 stops at 7.
    // With five friends or fewer it stays 0. The sum is clamped anew at each call, so page(0) also
    // brings the place back after the list has shrunk.
    m_iAppFriendCurrentIdx = std::clamp(m_iAppFriendCurrentIdx + by, 0, std::max(int(friends.size()) - appSlots, 0));
    fillSlots(m_vAppFriendList, getFriendList(m_iAppFriendCurrentIdx, m_iAppFriendCurrentIdx + appSlots), false);
}

// Once there are too few to take turns, they never do again.
void CWebBottomFriendListView::onRefreshInvite() {
    // During a game the pair stays as it is, but the timer below is set again, so the turns go on
    // afterwards.
    if (!CApplicationFacade::getInstance().gs_oCurrentGame()) {
        const int lastPair = int(CFriendListManager::getInstance().gs_vFriendListNotUseThisApp().size()) - inviteSlots;
        if (lastPair <= 0) return;
        // Steps by two but stops at the last full pair. Five people give the places 0, 2, 3 and
        // then 0 again, so the fourth person is seen in two pairs running.
        showInvitable(m_bInviteFirst ? 0 : std::min(m_iNotAppFriendCurrentIdx + inviteSlots, lastPair));
        m_bInviteFirst = m_iNotAppFriendCurrentIdx == lastPair;
    }
    World::current().loop().after(INVITEFRESH_TIME, {*this, [this] { onRefreshInvite(); }});
}

void CWebBottomFriendListView::showInvitable(int first) {
    m_iNotAppFriendCurrentIdx = first;
    fillSlots(m_vNotAppFriendList, getNotFriendList(first, first + inviteSlots), true);
}

void CWebBottomFriendListView::refreshState() {
    for (const auto& slot : m_vAppFriendList) slot->refreshState();
    for (const auto& slot : m_vNotAppFriendList) slot->refreshState();
}

// Spares the given slot; null spares none. The slots for inviting are left out, as they don't
// offer gifts on hover.
void CWebBottomFriendListView::hideSendgiftBtns(const CFriendListItem* but) {
    for (const auto& slot : m_vAppFriendList) {
        if (slot.get() != but) slot->hideSendgiftBtn();
    }
}

}  // namespace marovell
