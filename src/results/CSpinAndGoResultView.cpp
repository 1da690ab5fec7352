/*
 * Shows how a spin-and-go ended and passes the player's choice to the table through the callback
 * in the result. The constructor fills the layout for first place or for the others, and offers
 * another game in both cases. A tap on that offer either closes with the new tournament chosen, or
 * takes the popup off the stack until the store has closed and then leaves for home.
 */
#include "results/CSpinAndGoResultView.h"

#include "core/CGlobalInfo.h"
#include "core/EventManager.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "resources/text/LocalizedText.h"
#include "state/CChannelListManager.h"
#include "state/bodies/SRejoinNotice.h"
#include "ui/popup/CDialogManager.h"

namespace marovell {

namespace {

constexpr int spinAmountLength = 8;

}  // namespace

// The preset is copied here, so the price shown and the price tested in newGame() agree even if
// the current channel changes meanwhile.
CSpinAndGoResultView::CSpinAndGoResultView(SSpinAndGoResult result)
    : ResultPopup("spinandgoresult", ShareBox::Stores::whenAsked),
      m_result(std::move(result)),
      m_game(CChannelListManager::gs_oHashChannelInfo().at(channel())) {
    m_result.irank == 1 ? showPrize() : showComfort();
    write("oNewTournamentMoney", amountText(std::to_string(m_game.obuyinMoney), spinAmountLength));
    show("newTournament");
    onTap("newTournament", [this] { newGame(); });
}

void CSpinAndGoResultView::showPrize() {
    const std::optional<SSlotPrize>& item = m_result.item;
    // A winner without an item still gets the title and the effects, but neither a ticket nor an
    // amount.
    show("won");
    if (item && item->isTicket()) {
        const std::string city = item->cityPicture();
        show("ticket");
        show("city", !city.empty());
        if (!city.empty()) picture("city", city);
    } else if (item) {
        write("oPrizeMoney", amountText(item->value.toString(), spinAmountLength));
    }
    loop("symbolLight", "spinandgoresultbi");
    showRankEffect(1, 1, Fireworks::afterTitle);
}

void CSpinAndGoResultView::newGame() {
    if (bookOrOpenStore(m_game)) return OnClose(SRoundResult::CHOICE_NEW_TOURNAMENT, false);
    // The table is called back now with stay true, and again with stay false when onCloseStore()
    // dismisses the popup.
    OnClose(SRoundResult::CHOICE_HOME, true);
    EventManager& events = EventManager::GetInstance();
    events.addEventListener(CustomEvent::onPurchaseCoin, *this, &CSpinAndGoResultView::onPurchaseCoin);
    events.addEventListener(CustomEvent::onCloseStore, *this, &CSpinAndGoResultView::onCloseStore);
}

void CSpinAndGoResultView::onCloseStore(const CustomEvent&) {
    if (m_hasPurchased) {
        sendNotification(SFacadeMessage::DIALOG_SHOW_ROUNDTOURNAMEN_REJOIN, SRejoinNotice{.bSpinAndGo = true});
    }
    dismiss();
}

void CSpinAndGoResultView::OnClose(int choice, bool stay) {
    // OnClose() can run twice for one popup. The flag is tested last, so it is set when a post
    // really goes out, and a second pass doesn't post the win again.
    if (m_share->store() && m_result.irank == 1 && !std::exchange(m_hasPosted, true)) {
        constexpr int afterName = 259, postText = 260;
        const std::string& name = CGlobalInfo::getInstance().gs_oMyInfo().gs_strName;
        postFeed(SDefine::FEED_SPINANDGO_WIN, {"s_g_winner.jpg", name + localized(afterName), localized(postText)});
    }
    stay ? CDialogManager::getInstance().removePopUp(*this) : close();
    m_result.oCallBackFunc(choice, stay);
}

}  // namespace marovell
