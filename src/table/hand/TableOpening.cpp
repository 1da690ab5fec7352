#include "table/hand/TableOpening.h"

#include "core/CRandomNum.h"
#include "core/time/DelayCallManager.h"
#include "display/motion/StageClock.h"
#include "pieces/animations/HandAnimations.h"
#include "pieces/seats/CGameDealer.h"
#include "session/CLeagueManager.h"
#include "table/CBlackjackView.h"
#include "table/dialogs/CEvenInsurManager.h"
#include "table/dialogs/CReloadingDlg.h"
#include "table/dialogs/CShufflingDlg.h"
#include "table/dialogs/CWaitTimeDlg.h"
#include "table/hand/TableSeats.h"
#include "table/hand/TableTurns.h"
#include "table/panels/CBackUI.h"
#include "table/panels/CBetButtonUI.h"
#include "table/panels/CRoundEventGageUI.h"
#include "table/tournament/TableGuide.h"
#include "table/tournament/TableTournament.h"

namespace marovell {

void TableOpening::ShuffleCardStateNoti() {
    pieces().animations().gs_oEndGameAni->CardReturn();
    m_view.gs_oBackUI().zones().MySeletBettingZoneHide();  // nobody can bet now
    m_view.gs_oShufflingDlg().Show();
    model().sendIamReady(READY_SHUFFLE);
}

void TableOpening::StartGameNoti() {
    model().ClearQueue();  // the last hand's end would take the key of this one
    m_hand = {.isStartDue = true};
    for (const CGamePlayer* each : allSeats()) {
        const auto player = each->gs_oPlayerInfo();
        if (player && isInHand(player.get())) m_hand.startMoney[player->gs_strPlayerID] = player->gs_llPlayingMoney;
    }
    const bool isToldAgain = m_view.gs_oWaitDlg().IsOpen();
    if (!isToldAgain && !IsBettingCheck() && pieces().animations().gs_oEndGameAni->CardReturn()) {
        DelayCallManager::GetInstance().CallOnce({*this, [this] { startIfDue(); }}, 1s);
    } else {
        startIfDue();
    }
    m_view.turns().gs_bStartGame(true);
}

void TableOpening::startIfDue() {
    if (std::exchange(m_hand.isStartDue, false)) StartGame();
}

bool TableOpening::IsBettingCheck() const {
    const auto hasChips = [](const SChips* pile) { return pile->GetChipCount() > 0; };
    const auto hasBets = [&](const CGamePlayer* box) { return std::ranges::any_of(box->GetMainAllChip(1), hasChips); };
    return std::ranges::any_of(allSeats(), hasBets);
}

void TableOpening::StartGame() {
    m_view.tournament().showMissedPrize();
    if (!m_view.tournament().mayStartHand()) return model().OnClientExitRoom();
    m_view.setDealBackjCheckAlert(false);
    m_view.gs_oShufflingDlg().CloseWindow();
    m_view.tournament().closeMatching();
    if (m_view.gs_oWaitDlg().IsOpen()) return m_view.gs_oBackUI().zones().MySeletBettingZoneShow(me().gs_uiSeatId);

    const bool wasAway = m_view.reloadingDlg().IsOpen();
    m_view.tournament().emptyLostSeats();
    closeLastHand();
    if (disposed()) return;
    showStartMoney();
    isRoundTournament() ? m_view.tournament().openBetting() : openFreeBetting();
    showSeats();
    m_view.gs_oBackUI().emoticons().setGameEndEmoticonShow(false);
    m_view.guide().onHandStarted();
    if (!wasAway) return;
    for (const CGamePlayer* each : allSeats()) m_view.seats().StandUpChipClear(each->gs_strPlayerID());
    m_view.guide().HideMyTurnEffect();
    m_view.reloadingDlg().Hide();
}

void TableOpening::closeLastHand() {
    pieces().AllTableChipsclear();  // bets that are still on their way back are in the start money already
    pieces().animations().gs_oEndGameAni->ProcessEnd();
    if (disposed()) return;
    for (CGamePlayer* each : tableSeats()) each->SetImageNoGray();
    if (proxy().gs_uiGameState() == GAMESTATE_RESULT || proxy().gs_uiGameState() == GAMESTATE_PLAYING) TableClear();
    m_view.forgetHand();  // a bust that is shown late would take this hand's bet
    AllHandsClear_GameStart();
    proxy().gs_uiGameState(GAMESTATE_BETTING);
    model().ClearQueue();
    model().limitQueueTime(!StageClock::current().paused());
}

void TableOpening::AllHandsClear_GameStart() {
    for (CGamePlayer* each : allSeats()) each->Clear_GameStart();
    pieces().gs_oGameDealer().Clear();
}

// The seats have it already, unless the last hand was cut short or chips have come while it was settled.
void TableOpening::showStartMoney() {
    for (CGamePlayer* each : allSeats()) {
        const auto told = m_hand.startMoney.find(each->gs_strPlayerID());
        if (told == m_hand.startMoney.end()) continue;
        const bool lacksBonus = each->isMine() && !isRoundTournament();
        const BigInt money = told->second - (lacksBonus ? proxy().GetDontApplyLevelUpMoney() : BigInt());
        if (each->gs_llPlayerMoneyTemp() != money) each->SetUserMoneyDirectWrite(money);
    }
}

void TableOpening::openFreeBetting() {
    CBackUI& back = m_view.gs_oBackUI();
    back.bottomBar().OnBottomEventBar(me().gs_bIsAlive ? TableNotice::none : TableNotice::takeASeat);
    if (me().gs_bIsPlayer) {
        m_view.gs_oBetButtonUI().StartGameInit();
        m_view.gs_oBetButtonUI().RebetCheck();
        back.zones().SetZoneClickEvnetAdd();
        back.zones().MySeletBettingZoneShow(me().gs_uiSeatId);
    }
    back.zones().ZoneSelectedAll();
    const int percent = CRandomNum::wholeNumber(proxy().gs_nBettingGauge());
    m_view.part<CRoundEventGageUI>().OnCheckBonusStage(percent, {*this, [this] { onShowWaitDlg(); }});
}

void TableOpening::onShowWaitDlg() {
    if (proxy().gs_uiGameState() != GAMESTATE_BETTING || m_view.gs_oBetButtonUI().gs_bRebetandDealFlag()) return;
    m_view.gs_oWaitDlg().Show(proxy().gs_iPastTime());
    CLeagueManager::GetInstance().ShowUserView(500ms, true);
    m_view.reloadingDlg().Hide();
}

// Seats that show the same money share the better rank.
void TableOpening::showSeats() {
    const std::vector<CGamePlayer*> seats = tableSeats();
    for (CGamePlayer* each : seats) {
        const auto isRicher = [&](const CGamePlayer* other) {
            return other->gs_llPlayerMoney() > each->gs_llPlayerMoney();
        };
        each->UserInfoShow();
        each->onRoundTMCurrentRank(1 + static_cast<int>(std::ranges::count_if(seats, isRicher)));
    }
    for (CGamePlayer* each : allSeats()) each->StartGameInit();
}

// Repeated bets get the time to land.
void TableOpening::DealCardNoti(const SDealCard& cards) {
    model().LockQueue();
    if (!std::exchange(proxy().gs_bReInitBetting(), false)) return deal(cards);
    m_view.handSteps().after(300ms, [this, cards] { deal(cards); });
}

void TableOpening::deal(const SDealCard& cards) {
    pieces().animations().gs_oDealCardAni->Start(cards);
    if (me().gs_bIsPlayer) {
        for (CGamePlayer* each : allSeats()) {
            each->UserInfoHide();
            each->GameStartTakeChips();
        }
    }
    pieces().gs_oGameDealer().GameStartTakeChips();
    m_view.gs_oBackUI().zones().ZoneUnSelectedAll();
    m_view.guide().HideTutorialNoti();
}

void TableOpening::PairBetResult(const std::vector<SIntermediateResult>& results) {
    pieces().animations().gs_oPairResultAni->Start(results);
}

void TableOpening::InsuranceNoti(const std::vector<SInsuranceInfo>& offers) {
    m_view.gs_oEvenInsurManager().InsuranceDlgShow(offers);
}

void TableOpening::SelectInsuranceAns(const SInsuranceResult& answer) {
    pieces().animations().gs_oInsuaranceAni->Start(answer);
    pieces().animations().gs_oEvenMoneyAni->Start_Old(answer);
    model().CallQueue("SelectInsuranceAns", true);
}

void TableOpening::TableClear() {
    model().PauseQueue();
    model().ClearQueue();
    m_view.forgetHand();
    proxy().AllUsersOfGameUpdate();
    m_view.setDealBackjCheckAlert(false);
    CardDispalyClear();
    m_view.gs_oBetButtonUI().GameButtonAllDisable();
    m_view.gs_oBetButtonUI().ShowClicktoSit();
    pieces().CardMarkAllHide();
    pieces().HideAllBetCommandMark();
    pieces().AllTableChipsclear();
}

void TableOpening::CardDispalyClear() {
    for (CGamePlayer* each : allSeats()) each->CardAndanOtherClear();
    pieces().gs_oGameDealer().Clear();
}

// The first seat with cards and its neighbour are heard.
bool TableOpening::CardReturnAll() {
    int sounds = 2;
    bool hadCards = false;
    for (CGamePlayer* each : allSeats()) {
        hadCards = hadCards || each->IsGetCardCheck();
        each->CardAniReturn(hadCards && sounds-- > 0);
    }
    pieces().gs_oGameDealer().CardAniReturn();
    return hadCards;
}

}  // namespace marovell
