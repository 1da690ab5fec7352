/*
 * Looks up the bettor's first bet on the hand, sends the second stake to its anchor, and passes a
 * callback that sets the hand's main chips. Without a bet nothing flies and a line is logged.
 */
#include "pieces/animations/CDoubleDownAni.h"

#include "base/CDebug.h"
#include "pieces/seats/CGamePlayer.h"
#include "tablemodel/CBlackjackModel.h"
#include "tablemodel/records/SBettingResult.h"

namespace marovell {

void CDoubleDownAni::Start(std::uint32_t betSeat, std::uint32_t hand, const SBettingResult& result) {
    const std::uint32_t bettorSeat = result.gs_uiBetPlayerSeatId;
    CGamePlayer* seat = m_table.playArea(betSeat, hand);
    const SChips* bet = seat ? seat->GetMainChip(hand, bettorSeat) : nullptr;
    if (!bet) {
        const bool isCleared = m_table.model().gs_bMyStandUpReq();  // as soon as the last player stands up
        return debug(isCleared ? "LOG1" : "ERROR", "no bet of seat ", bettorSeat, " to double on seat ", betSeat,
                     ", hand ", hand);
    }
    // The callback works on copies of the amount, hand and bettor, so it does not need the record.
    const BigInt amount = result.gs_llBetMoney;
    stake(bettorSeat, amount, {.target = bet->GetChipAnchor(), .endAlpha = 0.5},
          [=] { seat->SetMainChips(amount, hand, bettorSeat); });
}

}  // namespace marovell
