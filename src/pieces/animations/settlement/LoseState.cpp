#include "pieces/animations/settlement/LoseState.h"

#include "pieces/seats/CGamePlayer.h"
#include "tablemodel/CBlackjackModel.h"

namespace marovell {

void LoseState::OnInit() {
    const bool showsMarks = m_table.model().gs_oEndGameInfo().gs_vDealerCardId.size() != 1;
    bool pauses = false, isHeard = true;
    for (const auto& group : m_settlement.groups()) {
        if (group.empty()) continue;
        const SEndGamePlayerInfo& first = group.front();
        CGamePlayer* seat = m_table.playArea(first.gs_uiBetSeatId, first.gs_uiHandsId);
        if (seat && showsMarks) {
            seat->ShowMark(first.gs_uiHandsId, first.isWon() ? Mark::win : first.isLost() ? Mark::lose : Mark::push);
        }
        pauses |= first.isLost() && !HandTotals::isBust(std::uint32_t(first.gs_iRanking));
        for (const SEndGamePlayerInfo& result : group) {
            const bool isTaken = result.isLost() || !m_settlement.isInHand(result.gs_strPlayerId);
            if (isTaken && m_settlement.ToDealer(result, isHeard)) isHeard = false;
        }
    }
    m_steps.then(pauses ? SBlackjackDefine::RESULT_LOSE_DELAY_TIME : 0s, [this] { m_settlement.OnEndLoseState(); });
}

}  // namespace marovell
