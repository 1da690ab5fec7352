#include "table/hand/TableSettlement.h"

#include "core/CGlobalInfo.h"
#include "pieces/animations/HandAnimations.h"
#include "pieces/seats/CGameDealer.h"
#include "table/CBlackjackView.h"
#include "table/hand/TableNotices.h"
#include "table/hand/TableSeats.h"
#include "table/hand/TableTurns.h"
#include "table/panels/CBackUI.h"
#include "table/panels/CBetButtonUI.h"
#include "table/panels/CRoomInfoUI.h"
#include "table/tournament/TableGuide.h"

namespace marovell {

void TableSettlement::afterPeekUnderAce(std::function<void()> goOn) {
    if (!pieces().animations().gs_oDealCardAni->takePeekUnderAce()) return goOn();
    m_view.handSteps().after(200ms,
                             [this, goOn] { pieces().gs_oGameDealer().CardConfirm(m_view.handSteps().bind(goOn)); });
}

void TableSettlement::OpenDealerCard(const SCardsInfo& card) {
    afterPeekUnderAce([this, card] { DealerCardOpen(card); });
}

void TableSettlement::DealerCardOpen(const SCardsInfo& card) {
    const bool isFirst = !std::exchange(m_hand.hasDealerCard, true);
    if (isFirst ? model().gs_bAllPlayerBlackjack() : pieces().gs_oGameDealer().GetCardCount() >= 3) {
        return DealcardToDealerNoti(card);
    }
    showAfter(isFirst ? 1000ms : 500ms, card);
}

void TableSettlement::DealCardToDealerNoti(const SCardsInfo& card) {
    showAfter(std::exchange(m_hand.hasDealerCard, true) ? 500ms : 1000ms, card);
}

void TableSettlement::showAfter(Duration delay, const SCardsInfo& card) {
    m_view.handSteps().after(delay, [this, card] { DealcardToDealerNoti(card); });
}

void TableSettlement::endTurns() {
    m_view.turns().passToDealer();
    m_view.gs_oBackUI().zones().MainZoneUnSelected();
    m_view.guide().HideMyTurnEffect();
}

void TableSettlement::DealcardToDealerNoti(const SCardsInfo& card) {
    const bool isBlackjack = !card.gs_vHandRanking.empty() && card.gs_vHandRanking.front() == RANK_BLACKJACK;
    endTurns();
    if (!isBlackjack) pieces().gs_oGameDealer().ShowSelectMark();
    pieces().gs_oGameDealer().Start(card);
}

void TableSettlement::GameEnd() {
    proxy().gs_uiGameState(GAMESTATE_RESULT);
    endTurns();  // no card of the dealer has done so when every hand was lost before
    pieces().gs_oGameDealer().ShowSelectMark(false);
    if (!m_view.notices().missionProcess() && me().gs_bIsAlive) {
        m_view.gs_oBackUI().emoticons().setGameEndEmoticonShow(true);
    }
    m_view.handSteps().after(1s, [this] { pieces().animations().gs_oEndGameAni->Start(); });
    model().gs_vInsuranceQueue().clear();
    m_view.turns().gs_bStartGame(false);
}

bool TableSettlement::DoubleDownCheck(Task onShown) {
    return std::ranges::any_of(allSeats(), [&](CGamePlayer* each) {
        return each->CardConfirm(
            m_view.handSteps().bind([this, each, onShown] { OnUpdateDoubledownCard(*each, onShown); }));
    });
}

void TableSettlement::OnUpdateDoubledownCard(CGamePlayer& seat, const Task& onShown) {
    if (!seat.bDoubledownCardBust({})) seat.DisplaySumFixed(seat.gs_uiCurrentHansId(), true);
    m_view.handSteps().after(1s, onShown);
}

void TableSettlement::AllCardDirectReturn() {
    pieces().CardMarkAllHide();
    pieces().gs_oGameDealer().CardDirectReturn();
    for (CGamePlayer* each : allSeats()) each->CardAllCardDirectReturn();
}

void TableSettlement::GameResultNoti(const std::vector<SGameResult>& results) {
    m_hand.results = results;
    m_hand.hasDealerCard = false;
    m_view.gs_oRoomInfoUI().UpdateTableDeposit(model().gs_llCurTableDeposit());
    m_view.gs_oBetButtonUI().gs_bRebetandDealFlag(false);
    const bool isAmongThem =
        std::ranges::any_of(results, [&](const auto& result) { return isMe(result.gs_strPlayerId); });
    if (!isAmongThem || me().gs_bIsPlayer || me().gs_llGameResultToTotalMoney <= 0) return;
    m_view.seats().correctBankRoll(me().gs_llGameResultToTotalMoney);
    m_view.notices().ShowLevelUpWindow();
}

void TableSettlement::CheckGameResultMoney() {
    if (m_hand.results.empty()) return;
    for (const SGameResult& result : std::exchange(m_hand.results, {})) showResult(result);
    m_view.notices().ShowLevelUpWindow();
}

// The player's own seat lacks a level-up's bonus until its banner brings it.
void TableSettlement::showResult(const SGameResult& result) {
    const auto player = model().getPlayerInfoWithID(result.gs_strPlayerId);
    if (!player) return;
    BigInt amount =
        isRoundTournament() ? result.gs_llTotalMoneyInRoom : result.gs_llBuyinMoney + result.gs_llTotalMoney;
    if (isMe(result.gs_strPlayerId)) {
        SMyInfo& account = CGlobalInfo::getInstance().gs_oMyInfo();
        account.gs_uiLevelId = result.gs_uiLevelId;
        account.gs_llLevelExp = result.gs_llLevelExp;
        if (!isRoundTournament()) amount -= result.gs_llLevelUpBonusMoney;
    }
    for (CGamePlayer* each : allSeats()) {
        if (!isInHand(player.get()) || each->gs_strPlayerID() != result.gs_strPlayerId) continue;
        each->SetUserMoneyDirectWrite(amount);
        if (result.gs_llLevelUpBonusMoney > 0 && !isRoundTournament()) {
            each->LevelUpMoneyShow(result.gs_llLevelUpBonusMoney, result.gs_uiLevelId);
        }
    }
}

}  // namespace marovell
