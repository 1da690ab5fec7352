/*
 * Moves insurance bets both ways: Start brings one from its bettor to the hand, and
 * InsuarChipAllToDealer sweeps those of all seats.
 */
#include "pieces/animations/CInsuaranceAni.h"

#include "pieces/seats/CGamePlayer.h"
#include "tablemodel/SBlackjackDefine.h"
#include "tablemodel/records/SInsuranceResult.h"

namespace marovell {

void CInsuaranceAni::Start(const SInsuranceResult& answer) {
    if (answer.gs_uiSelectedButton != SBlackjackDefine::BET_INSURANCE) return;
    const std::uint32_t bettorSeat = answer.gs_uiBetPlayerSeatId;
    CGamePlayer* seat = m_table.playArea(answer.gs_uiBetSeatId);
    if (!seat || !m_table.playArea(bettorSeat)) return;
    // The bet is laid with 0 before its place is asked for, and the callback passed with the
    // flying stake sets the real amount.
    seat->SetInsuarChips(0, bettorSeat, true);
    const Point slot = m_table.gs_oGameUIPos().GetInsuarChipPos(answer.gs_uiBetSeatId, bettorSeat).value();
    const BigInt amount = answer.gs_llBetMoney;
    stake(bettorSeat, amount, {.target = slot, .startAlpha = 0.5}, [=] { seat->SetInsuarChips(amount, bettorSeat); });
}

void CInsuaranceAni::InsuarChipAllToDealer() {
    // Turned off by the first seat whose chips move, so one sweep sounds once.
    bool isHeard = true;
    for (const auto& seat : m_table.gs_vGamePlayerUI()) {
        if (m_table.ChipsToDealer(seat->gs_vInsuarChips(), seat->gs_uiSeatId(), isHeard)) isHeard = false;
    }
}

}  // namespace marovell
