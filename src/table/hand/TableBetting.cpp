#include "table/hand/TableBetting.h"

#include "base/CDebug.h"
#include "core/CLogReportManager.h"
#include "pieces/Props.h"
#include "pieces/animations/HandAnimations.h"
#include "session/CLeagueManager.h"
#include "table/CBlackjackView.h"
#include "table/dialogs/CWaitTimeDlg.h"
#include "table/hand/BetLocks.h"
#include "table/hand/TableOpening.h"
#include "table/hand/TableTurns.h"
#include "table/panels/CBackUI.h"
#include "table/panels/CBetButtonUI.h"
#include "table/tournament/TableGuide.h"
#include "table/tournament/TableTournament.h"

namespace marovell {

namespace {

void reportStrayBet(const std::string& id, const SPlayerInfo* player) {
    CLogReportManager& reports = CLogReportManager::getInstance();
    if (!player) return reports.SendExceptionLogReport("BettingAns null player id" + id);
    reports.SendExceptionLogReport("BettingAns id" + id + " alive:" + logText(player->gs_bIsAlive) +
                                   " bplayer:" + logText(player->gs_bIsPlayer));
}

void bookBet(CGamePlayer& bettor, const SInitBettingAns& bet) {
    bettor.CalculateDisplayMoney(bet.gs_llBetMoney, bet.gs_llPairBetMoney);
    bettor.SetAccumulationBetInfo(bet.gs_uiBetSeatId, bet.gs_strBetPlayerId, bet.gs_llBetMoney, bet.gs_llPairBetMoney);
}

}  // namespace

void TableBetting::CallBetting(std::uint32_t betSeatId, int zone) {
    if (proxy().gs_uiGameState() != GAMESTATE_BETTING) return debug("LOG1", "no bets are taken now");
    if (proxy().gs_bBettingSendLock()) return debug("LOG1", "the last bet is not answered yet");
    if (isInHand(&me())) {
        const BigInt amount = m_view.gs_oBetButtonUI().chips().gs_llSelectBetMoney();  // which he can pay
        if (amount.isZero() || !BettingEnableCheck(betSeatId, zone, amount)) return;
        send(betSeatId, zone, amount);
    } else {
        m_view.gs_oBackUI().bottomBar().OnBottomEventBar(TableNotice::handIsRunning);
    }
    m_view.gs_oBackUI().zones().MyClickEffectHide(me().gs_uiSeatId);
}

void TableBetting::send(std::uint32_t betSeatId, int zone, const BigInt& amount) {
    model().sendInitBetting(BET_BET, betSeatId, zone == ZONETYPE_MAIN ? amount : 0, zone == ZONETYPE_MAIN ? 0 : amount);
}

bool TableBetting::refuse(std::uint32_t error, std::uint32_t betSeatId, int zone) {
    m_view.gs_oBackUI().zones().ZoneErrorMessage(error, zone, betSeatId);
    return false;
}

const BigInt& TableBetting::maximum(int zone) const {
    return zone == ZONETYPE_MAIN ? room().gs_llMaxBetMoney : room().gs_llMaxPairBetMoney;
}

bool TableBetting::BettingEnableCheck(std::uint32_t betSeatId, int zone, const BigInt& amount) {
    const CGamePlayer *own = mySeat(), *box = seat(betSeatId);
    if (!own || !box) return false;
    if (zone == ZONETYPE_PAIR && !own->IsMainBetting(betSeatId)) return refuse(ERRORPAIRBET, betSeatId, zone);
    if (!box->IsMultiBetEnalbleCheck(zone, own->gs_uiSeatId())) return refuse(ERRORMULTIBET, betSeatId, zone);
    if (!own->IsBettingMoneyLack(betSeatId, zone, amount)) return refuse(ERRORZONEMIN, betSeatId, zone);
    if (own->IsBettingMoneyOver(betSeatId, zone, amount)) return true;
    betTheRemainder(betSeatId, zone);
    return refuse(ERRORZONEMAX, betSeatId, zone);
}

void TableBetting::betTheRemainder(std::uint32_t betSeatId, int zone) {
    BigInt remainder = maximum(zone);
    if (const SBetInfoPlayer* bet = mySeat()->GetMyBetInfo(betSeatId, me().gs_strPlayerID)) {
        remainder -= zone == ZONETYPE_MAIN ? bet->gs_llMainMoney : bet->gs_llPairMoney;
    }
    if (remainder > 0 && remainder <= mySeat()->gs_llPlayerMoneyTemp()) send(betSeatId, zone, remainder);
}

bool TableBetting::DoubleBettingEnableCheck(std::uint32_t betSeatId, int zone, BigInt& amount) {
    const CGamePlayer *own = mySeat(), *box = seat(betSeatId);
    if (!own || !box) return false;
    if (!box->IsMultiBetEnalbleCheck(zone, own->gs_uiSeatId())) return refuse(ERRORMULTIBET, betSeatId, zone);
    if (!own->IsBettingMoneyOver(betSeatId, zone, amount)) {
        refuse(ERRORZONEMAX, betSeatId, zone);
        amount = maximum(zone);
    }
    return true;
}

void TableBetting::BettingAns(const SInitBettingAns& answer) {
    m_view.opening().startIfDue();
    const auto player = model().getPlayerInfoWithID(answer.gs_strBetPlayerId);
    if (!isInHand(player.get())) return reportStrayBet(answer.gs_strBetPlayerId, player.get());
    CGamePlayer* bettor = seat(answer.gs_uiBetPlayerSeatId);
    if (disposed() || !bettor || !seat(answer.gs_uiBetSeatId)) return;
    const bool isMine = isMe(answer.gs_strBetPlayerId);
    if (isMine) openDueTurn();  // which forgets earlier bets
    if (answer.gs_uiBettingButton == BET_NOBET || answer.gs_llBetMoney < 0 || answer.gs_llPairBetMoney < 0) {
        takeBack(*bettor, answer, isMine);
    } else if (bettor->IsBettingMoneyOver2(answer)) {
        debug("ERROR", "a bet above the maximum is told again: ", answer.gs_llTotalBetMoney);
    } else {
        bookBet(*bettor, answer);
        if (isMine) m_view.locks().lock();
        pieces().animations().gs_oBettingAni->ChipBetting(answer, false, isMine);
    }
    if (isMine) m_view.guide().announce(CustomEvent::OnBet);
}

void TableBetting::takeBack(CGamePlayer& bettor, const SInitBettingAns& answer, bool isMine) {
    const BigInt &main = answer.gs_llBetMoney, &pair = answer.gs_llPairBetMoney;
    bettor.setMyBetInfoUndo(answer.gs_uiBetSeatId, answer.gs_strBetPlayerId, main, pair);
    if (isMine) m_view.locks().lock();
    pieces().animations().gs_oBettingAni->ReturnBetChipUndo(answer.gs_uiBetSeatId, bettor.gs_uiSeatId(), main, pair,
                                                            isMine);
}

void TableBetting::BettingAnsFail(const SBettingAnsFail& failure) {
    refuse(ERRORMULTIBET, failure.betseatid, failure.mainbet ? ZONETYPE_MAIN : ZONETYPE_PAIR);
}

void TableBetting::ReBetting(const SReInitBettingAns& answer) {
    m_view.opening().startIfDue();
    if (disposed()) return;
    m_view.gs_oBackUI().zones().MyClickEffectHide(me().gs_uiSeatId);
    if (answer.result != 0 && isMe(answer.strBetPlayerId)) return offerAgain();
    CGamePlayer* bettor = answer.result == 0 ? seat(answer.uiBetPlayerSeatId) : nullptr;
    if (!bettor) return;
    const bool isMine = bettor == mySeat();
    if (isMine) openDueTurn();  // as before a single bet
    if (isMine && m_view.gs_oBetButtonUI().gs_bRebetandDealFlag()) {
        m_view.gs_oBetButtonUI().AutoClickDeal();
        m_view.guide().announce(CustomEvent::OnRebetAndDeal);
    }
    std::vector<SInitBettingAns> bets = answer.list;
    std::erase_if(bets, [&](const auto& bet) {
        return bet.gs_strBetPlayerId != answer.strBetPlayerId || !seat(bet.gs_uiBetSeatId);
    });
    if (bets.empty()) return;
    for (const SInitBettingAns& bet : bets) bookBet(*bettor, bet);
    if (isMine) m_view.locks().lockForRebet();
    CBettingAni& flights = *pieces().animations().gs_oBettingAni;
    flights.gs_iRebetCount(static_cast<int>(bets.size()));
    for (const SInitBettingAns& bet : bets) flights.RebetChipBetting(bet, true, isMine);
    flights.PlayBetChipSound();
    bettor->SetBetInfo(0, 0, "rebet");
}

// The server has refused a rebet or the end of his bets, whose button is off since he pressed it.
void TableBetting::offerAgain() {
    CBetButtonUI& panel = m_view.gs_oBetButtonUI();
    if (proxy().gs_uiGameState() != GAMESTATE_BETTING || panel.gs_bDealComplete() || !mySeat()) return;
    panel.gs_bRebetandDealFlag(false);
    panel.gs_bDealButtonClick(false);
    panel.SetGameButtonTouch(true);  // the tutorial has locked it
    m_view.locks().offerWhatFits();
}

void TableBetting::OnInitBettingNoti(std::uint32_t seatId) {
    m_dueTurn = seatId;
    if (m_view.tournament().isHandAnnounced()) return openDueTurn();
    m_view.handSteps().after(1500ms, [this] { openDueTurn(); });
}

void TableBetting::openTurnAfter(Duration delay, std::uint32_t seatId) {
    m_dueTurn = seatId;
    m_view.handSteps().after(delay, [this] {
        if (m_dueTurn) OnInitBettingNoti(*m_dueTurn);
    });
}

void TableBetting::openDueTurn() {
    if (m_dueTurn) OnInitBetting(*std::exchange(m_dueTurn, std::nullopt));
}

void TableBetting::resume() {
    pieces().animations().gs_oBettingAni->land();
    openDueTurn();
}

void TableBetting::OnInitBetting(std::uint32_t seatId) {
    if (proxy().gs_uiGameState() >= GAMESTATE_PLAYING) return;
    m_view.turns().startTimer(seatId);
    m_view.guide().HideBetClickEffect();
    if (seatId != 0 && seatId == me().gs_uiSeatId) return openMyBettingTurn(seatId);
    m_view.gs_oBackUI().zones().ZoneUnSelectedAll();
    m_view.gs_oBackUI().zones().MySeletBettingZoneHide();
    m_view.gs_oBetButtonUI().initBettingEnabled(false);
    m_view.guide().HideMyTurnEffect();
}

void TableBetting::openMyBettingTurn(std::uint32_t seatId) {
    CBetButtonUI& panel = m_view.gs_oBetButtonUI();
    BettingZones& zones = m_view.gs_oBackUI().zones();
    m_view.guide().pointAtMyZone(seatId);
    zones.SetZoneClickEvnetAdd();
    zones.MySeletBettingZoneShow(seatId);
    zones.ZoneSelectedEach(seatId, true);
    if (mySeat()) mySeat()->ClearMultiBetManager();
    panel.NewGameBtn();
    panel.RebetCheck();
    m_view.gs_oBackUI().StandUpEnable(true);
    m_view.guide().takeOverTurn(CustomEvent::OnInitBet);
    props::play("fx_rt_bet_turn");
}

void TableBetting::Initbettingcomplete_Ans(const SInitBettingCompleteAns& answer) {
    if (answer.result != 0 && isMe(answer.playerid)) return offerAgain();
    const auto player = model().getPlayerInfoWithID(answer.playerid);
    if (answer.result != 0 || !player) return;
    if (CGamePlayer* own = seat(player->gs_uiSeatId)) own->ReadyShow(answer.breadystate);
}

void TableBetting::InitbettingResult(const std::vector<SInitBettingResult>& results) {
    m_view.opening().startIfDue();  // which opens the betting time that is over now
    if (disposed()) return;
    proxy().gs_uiGameState(GAMESTATE_PLAYING);
    m_view.gs_oBetButtonUI().BettingButtonAllDisable();
    if (!results.empty()) {
        for (CGamePlayer* each : tableSeats()) {
            each->SetImageGray();
            each->ReadyShow(false);
        }
    }
    for (const SInitBettingResult& bet : results) {
        if (isMe(bet.gs_strPlayerId) && mySeat()) {
            m_view.gs_oWaitDlg().gs_iWaitingCount(0);
            mySeat()->CheckSameBetMoney(bet.gs_uiBetSeatId, bet.gs_strPlayerId, bet.gs_llMainBetMoney,
                                        bet.gs_llPairBetMoney);
        }
        if (CGamePlayer* bettor = seat(bet.gs_uiBetPlayerSeatId)) bettor->SetImageNoGray();
    }
    if (!results.empty() && isInHand(&me()) && mySeat()) {
        mySeat()->ChangeRebutInfo();
        m_view.gs_oBetButtonUI().GameButtonShow();
    }
    m_view.gs_oWaitDlg().CloseWindow();
    m_view.turns().stopTimer();
    CLeagueManager::GetInstance().HideUserView();
    m_view.gs_oBackUI().zones().MySeletBettingZoneHide();
    m_view.gs_oBackUI().zones().SetZoneClickEvnetRemove();
}

}  // namespace marovell
