#include "pieces/animations/settlement/InsuranceState.h"

#include "pieces/cards/HandTotals.h"
#include "tablemodel/CBlackjackModel.h"

namespace marovell {

void InsuranceState::OnInit() {
    bool isPaid = false;
    if (m_table.model().gs_oEndGameInfo().gs_iDealerRanking == HandTotals::BLACKJACK) {
        for (const auto& group : m_settlement.groups()) {
            for (const SEndGamePlayerInfo& result : group) isPaid |= m_settlement.PayInsurance(result);
        }
    }
    m_steps.then(isPaid ? SBlackjackDefine::RESULT_INSURANCE_DELAY_TIME : 0s,
                 [this] { m_settlement.OnEndInsuranceState(); });
}

}  // namespace marovell
