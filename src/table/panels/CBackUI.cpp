#include "table/panels/CBackUI.h"

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "core/records/SAlertInfo.h"
#include "pieces/Props.h"
#include "protocol/CommonConnector.h"
#include "resources/text/LocalizedText.h"
#include "state/CPromotionManager.h"
#include "state/PlayerFacts.h"
#include "table/CBlackjackView.h"
#include "table/hand/TableSeats.h"
#include "table/tournament/TableGuide.h"
#include "widgets/OpenControl.h"

namespace marovell {

namespace {

constexpr int standUpQuestion = 110, exitQuestion = 111;
constexpr int friendsTab = 2;

}  // namespace

CBackUI::CBackUI(CBlackjackView& view)
    : TablePart(view),
      m_zones(view),
      m_oEmoticonUI(view, GetEmoticonButtons()),
      m_bottomBar(view),
      m_oLobbyBtn(element<Button>("BlackJack_Btn_game_back")),
      m_oCancelBtn(element<Button>("oCancelExit")),
      m_oStandUpBtn(element<Button>("BlackJack_Btn_StandUp")),
      m_oMoreCoinBtn(element<Button>("BlackJack_Btn_Store")),
      m_oFriendsBtn(element<Button>("BlackJack_Btn_Game_Friends")),
      m_oOptionBtn(element<Button>("BlackJack_Btn_Option")) {
    onTap(*m_oLobbyBtn, [this] { onLobby(); });
    onTap(*m_oCancelBtn, [this] { reserveExit(false); });
    onTap(*m_oStandUpBtn, [this] { ask(localized(standUpQuestion) + "?", [this] { standUp(); }); });
    onTap(*m_oMoreCoinBtn, [this] { openDialog(SFacadeMessage::DIALOG_SHOW_STOREVIEW); });
    onTap(*m_oFriendsBtn, [this] { openDialog(SFacadeMessage::DIALOG_SHOW_FRIENDSVIEW, int(friendsTab)); });
    onTap(*m_oOptionBtn, [this] { openDialog(SFacadeMessage::DIALOG_SHOW_OPTIONVIEW); });
    m_oEmoticonUI.phrasesShown.add({*this, [this](bool shown) { coverCorner(shown); }});
    if (CPromotionManager::GetInstance().GetStatus(CPromotionManager::BLACKFOURDAYS)) {
        props::addImage(*m_oMoreCoinBtn, "Black4day_Icon_Btn_Sale", {84, 40});
    }
    CGlobalInfo::getInstance().gs_oSendExitGameTime(0);
    showExitButtons();
    StandUpEnable(false);
}

std::vector<std::shared_ptr<TextField>> CBackUI::GetEmoticonButtons() const {
    std::vector<std::shared_ptr<TextField>> phrases;
    for (int number = CEmoticonUI::firstPhrase; number <= CEmoticonUI::lastPhrase; ++number) {
        phrases.push_back(element<TextField>("oQuickChat" + std::to_string(number)));
        phrases.back()->text(SeatEffects::EmoticonText(number));
    }
    return phrases;
}

void CBackUI::openDialog(std::string_view name, Body body) {
    if (!m_view.guide().isTutorial()) sendNotification(name, std::move(body));
}

void CBackUI::StandUpEnable(bool on) {
    m_oStandUpBtn->enabled(on);
    m_oStandUpBtn->visible(on && !isRoundTournament());
    m_oMoreCoinBtn->visible(!on && !isRoundTournament());
    if (!on) m_zones.MySeletBettingZoneHide();
}

void CBackUI::standUp() {
    if (!me().gs_bIsPlayer) return;  // the server has stood him up while he was asked
    m_bReserveExitGame = false;
    model().sendStandUp();
    m_view.seats().OnStandUp();
}

// Whoever has lost the game server needs no leave of it.
void CBackUI::onLobby() {
    if (!CApplicationFacade::getInstance().gs_oGameSock()->isConnected()) return model().OnClientExitRoom();
    if (!hasEntryAtStake() && !m_bReserveExitGame) return leave();
    ask(localized(exitQuestion) + ".", [this] { reserveExit(true); });
}

void CBackUI::leave() {
    m_oLobbyBtn->enabled(false);
    model().sendExitRoom();
    CGlobalInfo::getInstance().gs_oSendExitGameTime(static_cast<int>(World::current().loop().now() / 1ms));
}

void CBackUI::reserveExit(bool on) {
    if (mySeat()) mySeat()->setExitonHold(on);
    m_bReserveExitGame = on;
    if (!on) CGlobalInfo::getInstance().gs_oSendExitGameTime(0);
    showExitButtons();
}

void CBackUI::coverCorner(bool covered) {
    m_isCornerCovered = covered;
    showExitButtons();
}

void CBackUI::showExitButtons() {
    m_oLobbyBtn->visible(!m_isCornerCovered && !m_bReserveExitGame);
    showCancelBtn(!m_isCornerCovered && m_bReserveExitGame);
}

void CBackUI::SetLobbyBtnState(bool usable) {
    m_oLobbyBtn->alpha(usable ? 1 : 0.5);
    m_oLobbyBtn->touchable(usable);
}

void CBackUI::OnTutorialStart() {
    m_oEmoticonUI.open(false);
    for (const auto& button : {m_oFriendsBtn, m_oOptionBtn}) openControl(*button, false);
}

void CBackUI::ask(const std::string& question, std::function<void()> onYes) {
    sendNotification(SFacadeMessage::DIALOG_SHOW_ALERTDIALOG, SAlertInfo{.strType = SAlertInfo::ALERT_TYPE_TWOBTN,
                                                                         .strMessage = question,
                                                                         .oOkCallBackFunc = {*this, std::move(onYes)}});
}

void CBackUI::onDispose() {
    m_zones.dispose();
    m_oEmoticonUI.dispose();
    m_bottomBar.dispose();
}

}  // namespace marovell
