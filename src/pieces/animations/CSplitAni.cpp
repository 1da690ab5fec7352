#include "pieces/animations/CSplitAni.h"

#include "base/CDebug.h"
#include "pieces/Props.h"
#include "pieces/seats/CGamePlayer.h"
#include "tablemodel/CBlackjackModel.h"

namespace marovell {

namespace {

constexpr Duration partingTime = 400ms, makingRoomTime = 300ms;

// Where the first card of a hand lies at a spot that its seat has.
Point firstCardAt(const TablePieces& table, const CGamePlayer& seat, std::uint32_t spot) {
    return SCards::PlaceOf(table.points().GetMainCardPos(seat.gs_uiSeatId(), spot).value());
}

CCardGroup& layWaitingCard(SPlayerHands& hand, int id, Point place) {
    CCardGroup& card = hand.gs_oCards().CardAdd(id);
    card.SetSize(CCardGroup::WAITING);
    props::place(card, place);
    return card;
}

}  // namespace

void CSplitAni::Start(const SBettingInfoAns& answer) {
    const std::uint32_t newHand = answer.handsid;
    m_table.model().LockQueue();
    CGamePlayer* seat = m_table.playArea(answer.betseatid, newHand);
    SPlayerHands* split = seat ? seat->GetPlayerHands(newHand - 1) : nullptr;
    if (!split || split->gs_oCards().gs_vCards().size() < 2 ||
        !m_table.points().GetMainCardPos(answer.betseatid, newHand)) {
        debug("ERROR", "hand ", newHand, " can't be split off on seat ", answer.betseatid);
        if (seat) seat->gs_uiSplitCount(std::min(seat->gs_uiSplitCount(), TablePieces::HANDS - 1));
        return release();
    }
    BeforSplitAni(*seat, newHand);

    const auto& cards = split->gs_oCards().gs_vCards();
    const Point home = SCards::PlaceOf(*split->gs_oCards().GetCardGroupTopCenterPos());
    cards[0]->MoveTo(home, split->isWaiting() ? CCardGroup::WAITING : CCardGroup::FULL, partingTime);
    cards[1]
        ->MoveTo(firstCardAt(m_table, *seat, newHand), CCardGroup::WAITING, partingTime)
        .onEnd(m_steps.surely([=, this, results = answer.data] { NextSplitAniEnd(*seat, newHand, results); }));
    split->HideAllMark();
    seat->ShowSelectMark(newHand - 1, false);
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

void CSplitAni::NextSplitAniEnd(CGamePlayer& seat, std::uint32_t newHand, const std::vector<SBettingResult>& results) {
    constexpr Duration betweenBettors = 50ms, lookingTime = 1100ms;
    const auto card = seat.GetPlayerHands(newHand - 1)->gs_oCards().LastCardDelete();
    if (!card) return release();
    layWaitingCard(*seat.GetPlayerHands(newHand), *card, firstCardAt(m_table, seat, newHand));
    seat.CardMarkHideToNext(newHand - 1);
    seat.ShowSelectMark(newHand - 1);

    Duration delay{0};
    for (const SBettingResult& result : results) {
        const std::uint32_t bettorSeat = result.gs_uiBetPlayerSeatId;
        const BigInt amount = result.gs_llBetMoney;
        if (m_table.playArea(bettorSeat)) seat.SetMainChips(0, newHand, bettorSeat);
        if (const SChips* slot = seat.GetMainChip(newHand, bettorSeat)) {
            const auto land = [=, &seat] { seat.SetMainChips(amount, newHand, bettorSeat); };
            stake(bettorSeat, amount, {.target = slot->GetChipAnchor()}, land, delay);
        }
        delay += betweenBettors;
    }
    m_steps.after(delay + lookingTime, [this] { release(); });
}

void CSplitAni::release() {
    m_table.model().UnLockQueue();
    m_table.model().CallQueue("CSplitAni Animation End : -> Queue IgnoreTime Called");
}

}  // namespace marovell
