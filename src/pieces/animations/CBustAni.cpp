/*
 * Sends the bets on a bust hand to the dealer, either everything on the hand or one bettor's main
 * bet. Only the whole-hand path goes on to release the queue.
 */
#include "pieces/animations/CBustAni.h"

#include "pieces/seats/CGamePlayer.h"
#include "tablemodel/CBlackjackModel.h"

namespace marovell {

void CBustAni::StartAll(std::uint32_t betSeat, std::uint32_t hand) {
    if (CGamePlayer* seat = m_table.playArea(betSeat, hand)) seat->HandsChipMoveToDealer(hand);
    // Stands outside the seat test, so the queue goes on even when the seat is gone.
    m_steps.after(1s, [this] { m_table.model().CallQueue("CBustAni: ->  Queue IgnoreTime Called"); });
}

void CBustAni::StartLater(std::uint32_t betSeat, std::uint32_t hand) {
    m_steps.after(1500ms, [=, this] { StartAll(betSeat, hand); });
}

void CBustAni::Start(std::uint32_t betSeat, std::uint32_t hand, std::uint32_t bettorSeat) {
    const CGamePlayer* seat = m_table.playArea(betSeat, hand);
    if (SChips* bet = seat ? seat->GetMainChip(hand, bettorSeat) : nullptr) m_table.ChipsToDealer({bet}, betSeat);
}

}  // namespace marovell
