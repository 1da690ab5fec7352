/*
 * Pays an even money answer with the amount of the main bet on hand 1 and counts it off in the
 * proxy. The count normally falls when the chips arrive; without a bet it falls at once, so the
 * insurance question is not held up.
 */
#include "pieces/animations/CEvenMoneyAni.h"

#include "base/CDebug.h"
#include "pieces/seats/CGamePlayer.h"
#include "tablemodel/CBlackjackProxy.h"

namespace marovell {

void CEvenMoneyAni::Start_Old(const SInsuranceResult& answer, Duration startDelay) {
    if (answer.gs_uiSelectedButton != SBlackjackDefine::BET_EVENMONEY) return;
    const std::uint32_t bettorSeat = answer.gs_uiBetPlayerSeatId;
    const CGamePlayer* seat = m_table.playArea(answer.gs_uiBetSeatId);
    const BigInt bet = seat ? seat->GetMainChipMoney(1, bettorSeat) : BigInt();
    if (bet <= 0) {
        debug("ERROR", "no bet for even money lies on seat ", answer.gs_uiBetSeatId);
        return countDown(bettorSeat);
    }
    pay({.betSeat = answer.gs_uiBetSeatId,
         .bettorSeat = bettorSeat,
         .amount = bet,
         .stake = [seat, bettorSeat] { return seat->GetMainChip(1, bettorSeat); },
         .delay = startDelay,
         .onArrived = m_steps.surely([this, bettorSeat] { countDown(bettorSeat); })});
}

void CEvenMoneyAni::countDown(std::uint32_t bettorSeat) {
    int& unpaid = m_table.proxy().gs_iEvenMoneySendCount();
    const auto me = m_table.model().gs_myUserinfo();
    // Only payments to the player's own seat count. From 2, the first arrival leaves 1 and the
    // second reaches 0 and asks. At 0 nothing is counted, so he is not asked twice.
    if (unpaid > 0 && me && me->gs_uiSeatId == bettorSeat && --unpaid == 0) m_table.view().ShowInsurance();
}

}  // namespace marovell
