#include "pieces/animations/CSplitAni.h"

#include "base/CDebug.h"
#include "core/CLogReportManager.h"
#include "pieces/Props.h"
#include "pieces/seats/CGamePlayer.h"
#include "tablemodel/CBlackjackModel.h"

namespace marovell {

namespace {

constexpr Duration partingTime = 400ms, makingRoomTime = 300ms;

// Where the first card of a hand lies at a spot that its seat has.
Point firstCardAt(const TablePieces& table, const CGamePlayer& seat, std::uint32_t spot) {
    return SCards::PlaceOf(table.gs_oGameUIPos().GetMainCardPos(seat.gs_uiSeatId(), spot).value());
}

CCardGroup& layWaitingCard(SPlayerHands& hand, int id, Point place) {
    CCardGroup& card = hand.gs_oCards().CardAdd(id);
    card.SetSize(CCardGroup::WAITING);
    props::place(card, place);
    return card;
}

}  // namespace

void CSplitAni::Start(const SBettingInfoAns& answer) {
    if (!std::exchange(gs_bOnceCardAni(), false)) return;
    m_table.model().LockQueue();
    debug("LOG1", "CSplitAni BeforSplitAni : Lock");
    CGamePlayer* seat = m_table.playArea(answer.betseatid, answer.handsid);
    if (!seat || !canSplit(*seat, answer.handsid)) {
        const std::string report = "hand " + std::to_string(answer.handsid) + " can't be split off on seat " +
                                   std::to_string(answer.betseatid);
        debug("ERROR", report);
        CLogReportManager::getInstance().SendExceptionLogReport(report);
        if (seat) seat->gs_uiSplitCount(std::min(seat->gs_uiSplitCount(), TablePieces::HANDS - 1));
        return NewHandChipBetQueueCall();
    }
    BeforSplitAni(*seat, answer.handsid);
    NextSplitAni(*seat, answer.handsid, answer.data);
}

bool CSplitAni::canSplit(const CGamePlayer& seat, std::uint32_t newHand) const {
    const SPlayerHands* split = seat.GetPlayerHands(newHand - 1);
    return split && split->gs_oCards().gs_vCards().size() >= 2 &&
           m_table.gs_oGameUIPos().GetMainCardPos(seat.gs_uiSeatId(), newHand);
}

// The spots lie elsewhere with each split, and the hands behind the new one become one later.
void CSplitAni::BeforSplitAni(CGamePlayer& seat, std::uint32_t newHand) {
    for (std::uint32_t spot = SPlayerHands::MAIN_SPOT + 1; spot < newHand; ++spot) {
        if (SPlayerHands* played = seat.GetPosToHands(spot)) played->LayAtItsSpot();
    }
    for (std::uint32_t hand = seat.gs_uiSplitCount(); hand >= newHand; --hand) moveUp(seat, hand);
}

void CSplitAni::moveUp(CGamePlayer& seat, std::uint32_t hand) {
    SPlayerHands& from = *seat.GetPlayerHands(hand);
    SPlayerHands& to = *seat.GetPlayerHands(hand + 1);
    const auto card = from.gs_oCards().LastCardDelete();
    if (!card) return;
    layWaitingCard(to, *card, firstCardAt(m_table, seat, hand))
        .MoveTo(firstCardAt(m_table, seat, hand + 1), CCardGroup::WAITING, makingRoomTime);
    for (int slot = 0; slot < BetSlots::COUNT; ++slot) to.gs_vMainChips()[slot].TakeOver(from.gs_vMainChips()[slot]);
    to.MoveChipsToItsSpot();
}

void CSplitAni::NextSplitAni(CGamePlayer& seat, std::uint32_t newHand, const Results& results) {
    SPlayerHands& split = *seat.GetPlayerHands(newHand - 1);
    const auto& cards = split.gs_oCards().gs_vCards();
    const Point home = SCards::PlaceOf(*split.gs_oCards().GetCardGroupTopCenterPos());
    const Task parted = m_steps.surely([=, this, &seat] { NextSplitAniEnd(seat, newHand, results); });
    cards[0]->MoveTo(home, split.isWaiting() ? CCardGroup::WAITING : CCardGroup::FULL, partingTime);
    cards[1]->MoveTo(firstCardAt(m_table, seat, newHand), CCardGroup::WAITING, partingTime).onEnd(parted);
    split.HideAllMark();
    seat.ShowSelectMark(newHand - 1, false);
}

void CSplitAni::NextSplitAniEnd(CGamePlayer& seat, std::uint32_t newHand, const Results& results) {
    const auto card = seat.GetPlayerHands(newHand - 1)->gs_oCards().SecondCardDelete();
    if (!card) return NewHandChipBetQueueCall();
    layWaitingCard(*seat.GetPlayerHands(newHand), *card, firstCardAt(m_table, seat, newHand));
    seat.CardMarkHideToNext(newHand - 1);
    seat.ShowSelectMark(newHand - 1);
    NewHandToChipBetting(seat, newHand, results);
}

void CSplitAni::NewHandToChipBetting(CGamePlayer& seat, std::uint32_t newHand, const Results& results) {
    constexpr Duration betweenBettors = 50ms, splitStaysTime = 1100ms;
    Duration delay{0};
    for (const SBettingResult& result : results) {
        const std::uint32_t bettorSeat = result.gs_uiBetPlayerSeatId;
        const BigInt amount = result.gs_llBetMoney;
        if (amount > 0 && m_table.playArea(bettorSeat)) seat.SetMainChips(0, newHand, bettorSeat, true);
        if (const SChips* slot = seat.GetMainChip(newHand, bettorSeat)) {
            const auto land = [=, &seat] { seat.SetMainChips(amount, newHand, bettorSeat); };
            stake(bettorSeat, amount, {.target = slot->GetChipAnchor()}, land, delay);
        }
        delay += betweenBettors;
    }
    m_steps.after(delay + splitStaysTime, [this] { NewHandChipBetQueueCall(); });
}

void CSplitAni::NewHandChipBetQueueCall() {
    m_table.model().UnLockQueue();
    m_table.model().CallQueue("CSplitAni Animation End : -> Queue IgnoreTime Called");
}

}  // namespace marovell
