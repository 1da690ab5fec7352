#include "table/hand/TableTurns.h"

#include <ranges>

#include "base/CDebug.h"
#include "core/CRandomNum.h"
#include "pieces/Props.h"
#include "pieces/animations/HandAnimations.h"
#include "pieces/seats/CGameDealer.h"
#include "table/CBlackjackView.h"
#include "table/dialogs/CEvenInsurManager.h"
#include "table/hand/TableSettlement.h"
#include "table/panels/CBetButtonUI.h"
#include "table/panels/CRoundEventGageUI.h"
#include "table/tournament/TableGuide.h"
#include "table/tournament/TableTournament.h"

namespace marovell {

namespace {

// The choice of the player in turn. Another bettor of the hand, who doesn't follow him, may come first in the answer.
std::uint32_t decisionIn(const SBettingInfoAns& answer) {
    const auto own = std::ranges::find(answer.data, answer.mainbetplayerid, &SBettingResult::gs_strBetPlayerId);
    return (own == answer.data.end() ? answer.data.front() : *own).gs_uiSelectedButton;
}

// The bets for which chips move: those whose bettors do the same.
auto followersOf(const SBettingInfoAns& answer) {
    return answer.data | std::views::filter([decision = decisionIn(answer)](const SBettingResult& bet) {
               return bet.gs_uiSelectedButton == decision;
           });
}

}  // namespace

void TableTurns::startTimer(std::uint32_t seatId) {
    if (CGamePlayer* before = seat(std::exchange(m_uiCoolTimeBeforPos, 0))) before->CooltimeRemove();
    if (CGamePlayer* now = seat(seatId)) {
        now->CoolTimeStart();
        m_uiCoolTimeBeforPos = seatId;
    }
}

CGamePlayer* TableTurns::leftWithSoftTotal(std::uint32_t newSeatId) const {
    CGamePlayer* left = gs_uiPreSelectSeatId() == newSeatId ? nullptr : seat(gs_uiPreSelectSeatId());
    return left && left->IsSumValueTwoHands(gs_uiPreSelectHandsId()) ? left : nullptr;
}

// The total of a tournament's doubled hand stays hidden until the end.
void TableTurns::fixLeftTotal(std::uint32_t newSeatId) {
    CGamePlayer* left = leftWithSoftTotal(newSeatId);
    if (!left || (isRoundTournament() && left->ChkDoubleDownHands(gs_uiPreSelectHandsId()))) return;
    left->DisplaySumFixed(gs_uiPreSelectHandsId());
}

void TableTurns::SelectMarkBeforSeatAllHide(std::uint32_t seatId) {
    for (CGamePlayer* each : allSeats()) {
        if (isRoundTournament() || each->gs_uiSeatId() < seatId) each->ShowSelectMark(1, false);
    }
}

void TableTurns::BetUserMarkDisplay(std::uint32_t betSeatId, std::uint32_t hand) {
    CGamePlayer* box = pieces().playArea(betSeatId, hand);
    if (!box) return;
    SelectMarkBeforSeatAllHide(betSeatId);
    box->ShowSelectMark(hand);
    fixLeftTotal(betSeatId);
    gs_uiPreSelectSeatId(betSeatId);
    gs_uiPreSelectHandsId(hand);
}

void TableTurns::passToDealer() {
    stopTimer();
    SetNormalCardScale(true);
    pieces().HideAllBetCommandMark();
    SelectMarkBeforSeatAllHide(ALL_SEATS);
    fixLeftTotal(ALL_SEATS);
}

void TableTurns::Blackjack21(std::uint32_t belowSeatId) {
    if (CGamePlayer* left = leftWithSoftTotal(belowSeatId)) left->DisplaySumFixed(gs_uiPreSelectHandsId());
    SelectMarkBeforSeatAllHide(belowSeatId);
    gs_uiPreSelectSeatId(std::clamp(belowSeatId, 1u, ALL_SEATS) - 1);
    gs_uiPreSelectHandsId(1);
    pieces().animations().gs_oBlackjackAni->Start(belowSeatId);
}

void TableTurns::BettingInfoNoti(const SBettingInfo& turn) {
    gs_strBettingState(TableContext::STATE_BETTING);
    const auto player = model().getPlayerInfoWithID(turn.gs_strPlayerID);
    if (!isInHand(player.get()) || !pieces().playArea(turn.gs_uiBetSeatId, turn.gs_uiHandsId)) {
        return model().CallQueue("a turn that can't be shown");
    }
    m_view.gs_oEvenInsurManager().CloseWindow();
    gs_oCurrentBettingInfo(turn);
    gs_bStartGame(true);
    m_view.settlement().afterPeekUnderAce([this, turn] { BettingInfoNoti2(turn); });
}

void TableTurns::BettingInfoNoti2(const SBettingInfo& turn) {
    CGameDealer& dealer = pieces().gs_oGameDealer();
    if (std::exchange(dealer.gs_bIsCardConfirm(), false)) {
        props::say("fx_dealer_no_blackjack_" + std::to_string(CRandomNum::iRange(1, 2)));
        dealer.InsuaranceToDealer();
    }
    pieces().HideAllBetCommandMark();
    if (!isInHand(model().getPlayerInfoWithID(turn.gs_strPlayerID).get())) {
        return debug("LOG1", "the turn's player has left");
    }
    if (std::exchange(model().gs_vInsuranceQueue(), {}).empty()) return BettingInfoProcess(turn);
    m_view.handSteps().after(1s, [this, turn] { BettingInfoProcess(turn); });
}

void TableTurns::BettingInfoProcess(const SBettingInfo& turn) {
    const bool isMine = isMe(turn.gs_strPlayerID);
    if (isMine) {
        m_view.gs_oBetButtonUI().SetButton(turn.gs_vEnableButtons);
        props::play("fx_myturn");
    }
    BetUserMarkDisplay(turn.gs_uiBetSeatId, turn.gs_uiHandsId);
    startTimer(turn.gs_uiBetPlayerSeatId);
    if (isMine) m_view.guide().takeOverTurn(CustomEvent::OnChoice);
    SetNormalCardScale();
}

void TableTurns::SetNormalCardScale(bool dealerTurn) {
    for (CGamePlayer* each : allSeats()) each->OnNormalCardScale(&gs_oCurrentBettingInfo(), dealerTurn);
}

void TableTurns::BettingInfoAns(const SBettingInfoAns& answer) {
    gs_bDoubleDownBetting(false);
    m_view.tournament().onSpecialChangeDlgHide();
    m_view.gs_oBetButtonUI().GameButtonAllDisable();
    stopTimer();
    gs_oCurrentBettingInfo().clear();
    CGamePlayer* box = answer.errorcode == 0 ? pieces().playArea(answer.betseatid, answer.handsid) : nullptr;
    if (!box) return model().CallQueue("a decision that failed");

    const auto decider = model().getPlayerInfoWithID(answer.mainbetplayerid);
    const std::uint32_t deciderSeatId = decider ? decider->gs_uiSeatId : 0;
    if (!isRoundTournament()) {
        m_view.part<CRoundEventGageUI>().OnMoveGage(static_cast<int>(answer.gauge), deciderSeatId);
    }
    if (answer.data.empty()) return model().CallQueue("a decision for nobody");
    pieces().HideAllBetCommandMark();
    if (CGamePlayer* own = seat(deciderSeatId)) own->SetBetCommandMark(decisionIn(answer));
    showDecision(*box, answer);
}

void TableTurns::showDecision(CGamePlayer& box, const SBettingInfoAns& answer) {
    const std::uint32_t hand = answer.handsid;
    switch (decisionIn(answer)) {
        case BET_SPLIT:
            return split(box, answer);
        case BET_SURRENDER:
            return surrender(box, answer);
        case BET_DOUBLEDOWN:
            callOut("fx_choice_double_", 2);
            gs_bDoubleDownBetting(true);
            for (const SBettingResult& result : followersOf(answer)) {
                pieces().animations().gs_oDoubleDownAni->Start(answer.betseatid, hand, result);
            }
            break;
        case BET_STAND:
            props::say("fx_choice_stand");
            box.DisplaySumFixedNoSound(hand);
            box.SetDisPlaySumBackFixed(hand);
            break;
        case BET_HIT:
            props::say("fx_choice_hit");
            break;
        case BET_SPEICALCHANGE:
            box.OnHideSpecialChangeHide();
            box.CardSpecialChanage(static_cast<int>(answer.changeCarde), hand);
            props::play("fx_rt_change_card");
            break;
    }
    model().CallQueue("a decision");
}

void TableTurns::split(CGamePlayer& box, const SBettingInfoAns& answer) {
    // Whoever stands up while he plays alone takes his cards off the table, and his split may still be on its way.
    const SPlayerHands* first = box.GetPlayerHands(1);
    if (!first || first->gs_oCards().gs_vCards().empty()) return model().CallQueue("a split of cards that are gone");
    if (box.gs_uiSplitCount() + 1 >= TablePieces::HANDS) {
        debug("ERROR", "a split would make a fifth hand");
        return model().CallQueue("a decision");
    }
    ++box.gs_uiSplitCount();
    callOut("fx_choice_split_", 2);
    CSplitAni& animation = *pieces().animations().gs_oSplitAni;
    animation.Start(answer);
    animation.gs_bOnceCardAni(true);
}

void TableTurns::surrender(CGamePlayer& box, const SBettingInfoAns& answer) {
    callOut("fx_choice_surrender");
    for (const SBettingResult& result : followersOf(answer)) {
        pieces().animations().gs_oSurrenderAni->Start(answer.betseatid, answer.handsid, result);
    }
    box.SetDisPlaySumBackFixed(answer.handsid);
    m_view.handSteps().timer(1500ms, [this] { model().CallQueue("surrender"); });
}

void TableTurns::callOut(const std::string& voice, int variants) const {
    if (proxy().gs_bVoicePlayerLock()) return;
    props::say(variants > 1 ? voice + std::to_string(CRandomNum::iRange(1, variants)) : voice);
}

void TableTurns::DealcardToPlayerNoti(const SCardsInfo& card) {
    m_view.handSteps().after(200ms, [this, card] {
        if (!pieces().playArea(card.gs_uiSeatId, card.gs_uiHandsId)) return model().CallQueue("a card for no hand");
        pieces().animations().gs_oSplitChangeAni->Start(card);
        gs_uiPreSelectSeatId(card.gs_uiSeatId);
        gs_uiPreSelectHandsId(card.gs_uiHandsId);
    });
}

}  // namespace marovell
