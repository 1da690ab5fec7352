/*
 * Pays the blackjack results that the model lists, after a short wait, and strikes them off that
 * list before the queue goes on. m_vDue holds the results of one run, from Start() until end()
 * compares them with the model's.
 */
#include "pieces/animations/CBlackjackAni.h"

#include "pieces/seats/CGameDealer.h"
#include "pieces/seats/CGamePlayer.h"
#include "tablemodel/CBlackjackModel.h"

namespace marovell {

void CBlackjackAni::Start(std::uint32_t belowSeat) {
    const auto& listed = m_table.model().gs_vBlackJackResult();
    // The loop then drops results from the back whose seat is belowSeat or higher, but keeps the
    // first in any case: seats 2, 3 and 5 with belowSeat 3 leave 2.
    m_vDue.assign(listed.begin(), listed.end());
    while (m_vDue.size() > 1 && m_vDue.back().gs_uiBetSeatId >= belowSeat) m_vDue.pop_back();
    m_table.gs_oGameDealer().ShowSelectMark(false);
    m_steps.timer(m_vDue.empty() ? 2 * TICK : TICK, [this] { payInTurn(m_vDue); });
}

bool CBlackjackAni::payResult(const SIntermediateResult& result) {
    const std::uint32_t bettorSeat = result.gs_uiBetPlayerSeatId;
    CGamePlayer* seat = m_table.playArea(result.gs_uiBetSeatId);
    if (!seat || !isInHand(result.gs_strBetPlayerId)) return false;
    m_table.view().BetUserMarkDisplay(result.gs_uiBetSeatId, 1, bettorSeat);
    return pay({.betSeat = result.gs_uiBetSeatId,
                .bettorSeat = bettorSeat,
                .amount = result.gs_llChangedMoney,
                .stake = [seat, bettorSeat] { return seat->GetMainChip(1, bettorSeat); },
                .fliesAlone = true});
}

void CBlackjackAni::end() {
    // Matched by seat and player, so results that Start() dropped stay in the model.
    std::erase_if(m_table.model().gs_vBlackJackResult(), [this](const SIntermediateResult& listed) {
        return std::ranges::any_of(m_vDue, [&](const SIntermediateResult& paid) {
            return paid.gs_uiBetSeatId == listed.gs_uiBetSeatId && paid.gs_strBetPlayerId == listed.gs_strBetPlayerId;
        });
    });
    m_table.model().CallQueue("CBlackjackAni:End");
}

}  // namespace marovell
