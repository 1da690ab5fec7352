/*
 * Shows one of two children in a common frame, RoundCards or FreeBetTables, and passes opening,
 * closing and the arrows on to them. The game id in the stored channel data decides which, so
 * Refresh stores the data before it arranges anything, and the buttons ask again when tapped.
 */
#include "lobby/CLobbyView.h"

#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "display/motion/Ticker.h"
#include "lobby/Entrances.h"
#include "lobby/FreeBetTables.h"
#include "lobby/RoundCards.h"
#include "state/bodies/STop100Request.h"
#include "state/bodies/StoreTab.h"

namespace marovell {

CLobbyView::CLobbyView()
    : LobbyPanel("lobbydata"),
      m_round(std::make_shared<RoundCards>(*this)),
      m_freeBet(std::make_shared<FreeBetTables>(*this)) {
    get<Container>("views").add(m_round);
    get<Container>("views").add(m_freeBet);
    onTap("rules", [this] { showRules(); });
    onTap("top100", [this] { showTop100(showsFreeBet() ? STop100Request::TYPE_FREE : m_oChannelData->iChannelCode); });
    onTap("store", [this] { showStore(showsFreeBet() ? StoreTab::TAB_TYPE_MONEY : StoreTab::TAB_TYPE_TICKET); });

    // In free bet the button's own click is off, see arrangeButtons, and this sound takes its
    // place.
    const auto soundClosing = [this](const TouchEvent& touch) {
        if (showsFreeBet()) soundJoining(touch);
    };
    get("close").touched().add({*this, soundClosing});
}

bool CLobbyView::showsFreeBet() const {
    // Without channel data it counts as free bet, so code behind a false result may dereference
    // the data.
    return !m_oChannelData || m_oChannelData->gameid == SDefine::GAMEID_BLACKJACK;
}

void CLobbyView::Refresh(const SLobbyData& data) {
    const bool isRepeat = m_oChannelData && m_oChannelData->gameid == data.gameid;
    m_closing.stop();
    m_oChannelData = data;
    arrangeButtons();
    m_round->visible(!showsFreeBet());
    m_freeBet->visible(showsFreeBet());
    if (showsFreeBet()) return m_freeBet->refresh(isRepeat);
    // Free bet hides the close button until it settles. Once that timer is stopped it won't bring
    // the button back, so the next line does.
    m_freeBet->rest();
    show("close");
    m_round->refresh(data, isRepeat);
    if (!isRepeat) OnBottomBtnScaleMove();
}

void CLobbyView::arrangeButtons() {
    const SControlInfo& place = *m_oGUI.getChildInfo(showsFreeBet() ? "besideFreeBet" : "besideRounds");
    get("buttons").x(place.nX);
    get("buttons").y(place.nY);
    show("rules", !showsFreeBet());
    get<Button>("close").clickSound(!showsFreeBet());
}

void CLobbyView::showRules() {
    if (showsFreeBet()) return;
    m_oChannelData->buttype = "RulePrize";
    sendNotification(SFacadeMessage::DIALOG_SHOW_RULEANDPRIZE, SLobbyData(*m_oChannelData));
}

void CLobbyView::onClose() {
    // The exit movement is chosen by the channel data, so it has to start before the base class
    // asks the shell to forget them.
    OnCloseMove();
    m_round->removeArrow();
    LobbyPanel::onClose();
}

void CLobbyView::OnCloseMove() {
    // The timer does nothing when it ends: for its 300 ms it merely makes gs_bMoveClose true.
    m_closing = Ticker::current().call(entranceTime, {});
    if (showsFreeBet()) return m_freeBet->leave();
    m_round->leave();
}

void CLobbyView::OnTutorialStart() {
    lockForTutorial(true);
    m_round->pointAtFirstRound();
}

void CLobbyView::OnTutorialEnd() {
    lockForTutorial(false);
    m_round->removeArrow();
}

void CLobbyView::OnGuideStart() {
    m_round->pointAtOpenRound();
}

void CLobbyView::OnGuideEnd() {
    m_round->removeArrow();
}

void CLobbyView::lockForTutorial(bool isLocked) {
    get("close").alpha(isLocked ? 0.5 : 1);
    get("close").saturation(isLocked ? 0 : 1);
    for (const char* button : {"close", "rules", "store"}) get<Button>(button).enabled(!isLocked);
}

}  // namespace marovell
