/*
 * Fills one slot from a friend and a flag that says whether the slot is for inviting. refresh()
 * stores both, chooses the frames and buttons, and ends in refreshState(), which decides what may
 * be pressed. The handlers are bound once and read the stored friend when they run, so a slot can
 * be given to somebody else at any time.
 */
#include "friends/strip/CFriendListItem.h"

#include "base/Utf8.h"
#include "core/CCurrencyFormatter.h"
#include "core/SFacadeMessage.h"
#include "friends/dialog/CFriendsDialogView.h"

namespace marovell {
namespace {

// Counts letters, not bytes: a name of seven stays whole, while "Jonathan" becomes "Jonatha..".
// The cut is at the start of the eighth letter, so a letter of several bytes isn't split.
std::string shortName(const std::string& name) {
    constexpr std::size_t mostLetters = 7;
    const auto letters = lettersOf(name);
    return letters.size() <= mostLetters ? name : std::string(name.data(), letters[mostLetters].data()) + "..";
}

}  // namespace

CFriendListItem::CFriendListItem(Hovered hovered) : LayoutView("friendslot"), m_fCallback(std::move(hovered)) {
    for (const char* frame : {"Frame_ava_Friend", "Frame_ava_Me"}) {
        get(frame).pointed().add(*this, &CFriendListItem::onHover);
        get(frame).touched().add(*this, &CFriendListItem::onTouch);
    }
    onTap("btn_Invite", [this] { onInvite(); });
    onTap("btn_SendGift", [this] { sendToFriend(m_oSFriendInfo, CFriendListManager::KIND_GIFT); });
}

void CFriendListItem::refresh(const Friend& someone, bool bInvate) {
    m_oSFriendInfo = someone;
    m_bInvite = bInvate;
    m_bMine = someone && isThePlayer(*someone);
    show("Frame_ava_Me", m_bMine);
    // Without a friend, a playing slot keeps the ordinary frame and gets the invite button, while
    // an invite slot has its own frame.
    show("Frame_ava_Friend", !m_bMine && (someone || !bInvate));
    show("Frame_ava_Invite", bInvate);
    show("btn_Invite", bInvate || !someone);
    show("standing", someone && !bInvate);
    show("name", someone != nullptr);
    // A slot is used again for others, so an empty one has to drop the picture of whoever was in
    // it.
    someone ? showFriend(*someone) : replacePicture(get<Container>("photo"), nullptr);
    refreshState();
}

void CFriendListItem::showFriend(const SFriendInfo& someone) {
    constexpr double pictureSize = 78;
    replacePicture(get<Container>("photo"), pictureOf(someone, someone.m_iAccountSite, pictureSize));
    write("name", shortName(personOf(someone).gs_strName));
    write("level", std::to_string(someone.m_iLevel));
    write("money", CCurrencyFormatter::getInstance().NumberEllipsisByString(someone.m_llTotalMoney.toString()));
}

void CFriendListItem::refreshState() {
    const Friend& someone = m_oSFriendInfo;
    // An empty slot's button stays on because it opens the friends dialog instead of inviting one
    // person.
    get<Button>("btn_Invite").enabled(!someone || !someone->m_bGiftRevecived);
    get<Button>("btn_SendGift").enabled(someone && !m_bMine && isDayOver(someone->m_iLastDateSentSendGift));
    // The gift button starts hidden after a change of state and comes back only with the pointer.
    hideSendgiftBtn();
}

void CFriendListItem::offerGift(bool offered) {
    show("btn_SendGift", offered);
    show("Frame_ava_Friend_Click", offered);
}

void CFriendListItem::onHover(const TouchEvent& pointer) {
    // Hover events repeat while the pointer moves. Once the gift is offered they end here, so the
    // strip isn't told again.
    if (pointer.phase != TouchPhase::hover || m_bInvite || get("btn_SendGift").visible()) return;
    offerGift(m_oSFriendInfo && !m_bMine);
    // Also called for an empty slot or the player's own, which offer nothing, so that the offer on
    // a neighbour still goes away.
    m_fCallback(*this);
}

void CFriendListItem::onTouch(const TouchEvent& touch) {
    if (touch.phase == TouchPhase::ended && m_oSFriendInfo && !m_bInvite) showProfileOf(*m_oSFriendInfo);
}

void CFriendListItem::onInvite() {
    if (m_oSFriendInfo) return sendToFriend(m_oSFriendInfo, CFriendListManager::KIND_INVITE);
    sendNotification(SFacadeMessage::DIALOG_SHOW_FRIENDSVIEW, int(CFriendsDialogView::INVITE_TAB));
}

}  // namespace marovell
