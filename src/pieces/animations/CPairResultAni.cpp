/*
 * Settles the pair bets one tick after the results come. One pass sends off the lost bets and
 * gathers the winners, which the base class then pays one by one through payResult before it calls
 * end. Bets are looked up anew at each step, since they may have gone in the meantime. At the end
 * a peek that the deal left open is made up for.
 */
#include "pieces/animations/CPairResultAni.h"

#include "base/CDebug.h"
#include "pieces/animations/HandAnimations.h"
#include "pieces/seats/CGameDealer.h"
#include "pieces/seats/CGamePlayer.h"
#include "tablemodel/CBlackjackModel.h"

namespace marovell {

namespace {

SChips* pairBetOf(const TablePieces& table, const SIntermediateResult& result) {
    const CGamePlayer* seat = table.playArea(result.gs_uiBetSeatId);
    SChips* chips = seat ? seat->GetPairChip(result.gs_uiBetPlayerSeatId) : nullptr;
    if (!chips) debug("LOG1", "no pair bet of ", result.gs_strBetPlayerId, " lies on seat ", result.gs_uiBetSeatId);
    return chips;
}

std::uint32_t kindOf(const SIntermediateResult& pair) {
    switch (int(pair.gs_nTypeMegaTMEvent)) {
        case SBlackjackDefine::MEGATOURNAMENT_PAIR_SUITED:
            return SBlackjackDefine::PAIR_SUITE;
        case SBlackjackDefine::MEGATOURNAMENT_PAIR_SAMECOLORED:
            return SBlackjackDefine::PAIR_SAMECOLOR;
        // Any other type is marked as a normal pair, so a winner is not left without a kind.
        default:
            return SBlackjackDefine::PAIR_NORMAL;
    }
}

}  // namespace

void CPairResultAni::Start(const std::vector<SIntermediateResult>& results) {
    m_steps.timer(TICK, [this, results] { settle(results); });
}

void CPairResultAni::settle(const std::vector<SIntermediateResult>& results) {
    constexpr Duration pauseAfterLosses = 13 * TICK;
    std::deque<SIntermediateResult> winners;
    bool allLossesFly = true;
    for (const SIntermediateResult& result : results) {
        if (result.gs_llChangedMoney <= 0) {
            if (!takeLoss(result)) allLossesFly = false;
        } else {
            winners.push_back(result);
            if (CGamePlayer* seat = m_table.playArea(result.gs_uiBetSeatId)) seat->ShowPairMark(kindOf(result));
        }
    }
    // Stable, so bets on one seat keep the order of the results: seats 2, 5, 2 become 5, 2, 2.
    std::ranges::stable_sort(winners, std::greater(), &SIntermediateResult::gs_uiBetSeatId);
    // Without losses there is nothing to wait for. An empty list also comes through here and goes
    // straight to end.
    if (winners.size() == results.size()) return payInTurn(winners);
    // Thirteen ticks when each result that did not win sent chips off, and fourteen when one did
    // not, because its change was zero or its bet was missing.
    m_steps.timer(allLossesFly ? pauseAfterLosses : pauseAfterLosses + TICK, [this, winners] { payInTurn(winners); });
}

bool CPairResultAni::takeLoss(const SIntermediateResult& result) {
    SChips* chips = result.gs_llChangedMoney < 0 ? pairBetOf(m_table, result) : nullptr;
    if (chips) m_table.ChipsToDealer({chips}, result.gs_uiBetSeatId);
    return chips;
}

bool CPairResultAni::payResult(const SIntermediateResult& result) {
    SChips* chips = pairBetOf(m_table, result);
    if (!chips) return false;
    if (!isInHand(result.gs_strBetPlayerId)) {
        // The bettor has left the hand, so his bet is removed unpaid, and the false answer
        // shortens the wait for the next result.
        chips->clear();
        return false;
    }
    return pay({.betSeat = result.gs_uiBetSeatId,
                .bettorSeat = result.gs_uiBetPlayerSeatId,
                .amount = result.gs_llChangedMoney,
                .stake = [this, result] { return pairBetOf(m_table, result); }});
}

void CPairResultAni::end() {
    // The marks stay for two more seconds on their own; the queue does not wait for them.
    m_steps.after(2s, [this] {
        for (const auto& seat : m_table.gs_vGamePlayerUI()) seat->HideMark(1, Mark::pair);
    });
    // Asking clears the rank, so the dealer does not peek again if the deal's own end has already
    // seen to it.
    if (m_table.animations().gs_oDealCardAni->takePeekUnderTen()) {
        m_steps.after(200ms, [this] { m_table.gs_oGameDealer().CardConfirm(); });
    }
    CBlackjackModel& model = m_table.model();
    if (!model.gs_bAllPlayerBlackjack()) model.sendIamReady(SBlackjackDefine::READY_PAIRRESULT);
    model.CallQueue("CPairResultAni:End");
}

}  // namespace marovell
