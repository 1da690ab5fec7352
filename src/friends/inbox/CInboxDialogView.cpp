/*
 * Shows the player's messages as rows and a short notice when something has been received.
 * refresh() takes a new list from listedMessages(); after that, rows leave one at a time through
 * deleteMessage(), which edits this dialog's own list and draws it again through UpdateAllData().
 * Row taps and "accept all" go to the controller, whose answers come back through the set...
 * methods. The reward notice passes from ShowRewardPopup() to fadeReward() to hideReward(), and
 * m_rewardEnd holds whichever step is pending, so one stop() ends it.
 */
#include "friends/inbox/CInboxDialogView.h"

#include "display/motion/Ticker.h"
#include "friends/inbox/CInboxDialogMediator.h"
#include "resources/text/LocalizedText.h"
#include "ui/clips/CClipEffect.h"

namespace marovell {
namespace {

constexpr Duration POPUPREMOVETIME = 1500ms, rewardFade = 500ms;
// Four rows of 108 fill the 430 of the list's height, so up to this many messages need no
// scrolling. UpdateAllData() relies on that.
constexpr int messagesInView = 4;

constexpr std::pair<CInboxDialogView::Reward, std::string_view> rewardNotices[] = {
    {CInboxDialogView::Reward::chips, "oChipsRecevieNotice"},
    {CInboxDialogView::Reward::buddy, "oFriendsRecevieNotice"},
    {CInboxDialogView::Reward::ticket, "oTicketsRecevieNotice"},
    {CInboxDialogView::Reward::gifts, "oGiftsRecevieNotice"},
};

// Used both to enable "accept all" and to pick its gifts, so the button is on just when there is
// something to send.
bool isOpenGift(const InboxMessage& message) {
    return message->m_iType == MessageType::gift &&
           message->m_iState == CInboxDialogAcceptGiftItem::SENDGIFT_NORMALSTATE;
}

}  // namespace

CInboxDialogView::CInboxDialogView(CInboxDialogMediator& controller)
    : Popup("inboxdata"),
      m_controller(controller),
      m_oList(std::make_shared<List>(SRollView{.width = 865,
                                               .height = 430,
                                               .itemWidth = 860,
                                               .itemHeight = 108,
                                               .iBufferNum = messagesInView,
                                               .strSkinId = "BlackJack_Popup_Scroll_Bar_btn"})) {
    // A tapped row hands its message straight to the controller. The row stays until the
    // controller calls deleteMessage() or one of the methods that use it.
    m_oList->gs_callBack({controller, [&controller](Body row) { controller.onAnswer(**row.as<InboxMessage>()); }});
    m_oList->setDataprovide({});
    get<Container>("olistContainer").add(m_oList);
    for (const char* clip : {"inbox_aquired_backlight", "inbox_aquired_light"}) {
        m_lights.push_back(loop("JOV_Popup_Inbox_Aquired_BackLight", clip));
    }
    onTap("acceptAll", [this] { acceptAll(); });
}

void CInboxDialogView::refresh() {
    hideReward();
    setMessageItemList();
}

void CInboxDialogView::setMessageItemList() {
    // A list of this dialog's own that shares the messages with the store. Erasing a row here
    // doesn't take the message out of the store.
    m_vMessageList = listedMessages();
    get<Button>("acceptAll").enabled(std::ranges::any_of(m_vMessageList, isOpenGift));
    UpdateAllData(false);
}

void CInboxDialogView::acceptAll() {
    // Off before the controller is asked, so a second tap can't ask for the same gifts again.
    // Removing rows doesn't turn it on; only setMessageItemList() does.
    get<Button>("acceptAll").enabled(false);
    std::vector<CInboxDialogMediator::GiftEntry> gifts;
    for (const InboxMessage& message : m_vMessageList) {
        // Coins are listed too but are left out here, as they are accepted one by one.
        if (!isOpenGift(message)) continue;
        gifts.push_back({message->m_bAccept, message->m_strRequestId, message->m_iState, message->m_strSendFBID});
    }
    if (!gifts.empty()) m_controller.onClickAcceptAndSendAllGiftBtn(gifts);
}

void CInboxDialogView::deleteMessage(int type, std::string_view id, bool league) {
    // The type has to match as well, because ids are counted per kind: with a gift "7" and a coin
    // "7" in the list, deleting gift "7" leaves the coin alone.
    const auto row = std::ranges::find_if(m_vMessageList, [&](const InboxMessage& message) {
        return message->m_iType == type && (league ? message->m_strGameId : message->m_strRequestId) == id;
    });
    // The row may be missing, for example when the list was built anew in the meantime. Then
    // nothing is erased and the list is merely drawn again.
    if (row != m_vMessageList.end()) m_vMessageList.erase(row);
    UpdateAllData(true);
}

void CInboxDialogView::setInfoChange(std::string_view requestId, std::string_view /*amount*/, int /*state*/,
                                     bool showPopup) {
    deleteMessage(MessageType::gift, requestId);
    if (showPopup) ShowRewardPopup(Reward::chips);
}

void CInboxDialogView::setOnlyAcceptGift(std::string_view requestId, std::string_view amount,
                                         std::string_view /*senderFbId*/) {
    setInfoChange(requestId, amount, CInboxDialogAcceptGiftItem::SENDGIFT_ACCEPTEDSTATA);
}

void CInboxDialogView::setSendAndGift(std::string_view requestId, std::string_view amount, int state) {
    setInfoChange(requestId, amount, state);
}

void CInboxDialogView::setSendGiftBack(std::string_view requestId, std::string_view amount) {
    setInfoChange(requestId, amount, CInboxDialogAcceptGiftItem::SENDGIFT_GIFTBACKSTATE, false);
}

void CInboxDialogView::setSendCoinAccept(std::string_view requestId) {
    deleteMessage(MessageType::coin, requestId);
    ShowRewardPopup(Reward::chips);
}

// An avatar comes with the notice of a buddy.
void CInboxDialogView::setSendAdminAccept(std::string_view /*requestId*/, int rewardType) {
    constexpr int newAvatar = 1465;
    // This text is shared with setFriendAdd(), so both write their own before the notice appears.
    write("added", localized(newAvatar));
    // The number is used as a Reward directly, 1 for chips up to 4 for gifts. With 0, the default,
    // no notice is shown.
    if (rewardType > 0) ShowRewardPopup(Reward(rewardType));
}

void CInboxDialogView::setFriendAdd() {
    constexpr int buddyAdded = 1464;
    write("added", localized(buddyAdded));
    ShowRewardPopup(Reward::buddy);
}

void CInboxDialogView::UpdateAllData(bool refresh) {
    // Only a list that still scrolls keeps its place. Of six rows one goes and five are left, more
    // than four, so the place is kept; when the next one goes, four are left and the list is
    // provided anew.
    const bool keepsPlace = refresh && m_vMessageList.size() > messagesInView;
    keepsPlace ? m_oList->refreshData(m_vMessageList) : m_oList->chageProvide(m_vMessageList);
    show("oEmptyListContainer", m_vMessageList.empty());
    show("BlackJack_Popup_Scroll_Bar", !m_vMessageList.empty());
}

// Turns on the notice of this kind and turns off the others, which may still be on from an earlier
// reward. The alpha is set back to 1 because a fade lowers it to 0.
void CInboxDialogView::ShowRewardPopup(Reward reward) {
    for (const auto& [kind, notice] : rewardNotices) show(notice, kind == reward);
    get("oInboxPopup").alpha(1);
    show("oInboxPopup");
    for (const auto& light : m_lights) light->OnPlayEffect();
    // Ends the wait or fade of an earlier reward, which would otherwise hide this one too soon. A
    // second reward 1000 ms after the first thus stays whole until 2500 ms, not 1500.
    m_rewardEnd.stop();
    m_rewardEnd = Ticker::current().call(POPUPREMOVETIME, {*this, [this] { fadeReward(); }});
}

void CInboxDialogView::fadeReward() {
    for (const auto& light : m_lights) light->allStopEffect();
    // The fade takes the place of the wait in m_rewardEnd, so a new reward or a refresh can still
    // stop it halfway.
    m_rewardEnd =
        Ticker::current().tween(get("oInboxPopup"), rewardFade).alpha(0).onEnd({*this, [this] { hideReward(); }});
}

// Runs at the end of the fade and also from refresh(), so a list shown anew doesn't start with an
// old reward over it.
void CInboxDialogView::hideReward() {
    m_rewardEnd.stop();
    for (const auto& light : m_lights) light->allStopEffect();
    show("oInboxPopup", false);
}

}  // namespace marovell
