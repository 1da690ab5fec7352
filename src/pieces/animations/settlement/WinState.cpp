#include "pieces/animations/settlement/WinState.h"

#include "tablemodel/CBlackjackModel.h"

namespace marovell {

void WinState::OnInit() {
    if (m_settlement.groups().empty()) return m_settlement.OnEndWinState();
    m_steps.after(SBlackjackDefine::RESULT_WIN_ANI_TIME, [this] {
        for (const auto& group : m_settlement.groups()) m_settlement.NextChipMove(group);
        m_steps.after(SBlackjackDefine::RESULT_WIN_DELAY_TIME, [this] { m_settlement.OnEndWinState(); });
    });
}

}  // namespace marovell
