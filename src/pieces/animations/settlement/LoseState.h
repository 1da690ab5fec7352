#pragma once

#include "pieces/animations/settlement/SettlementState.h"

namespace marovell {

// The second phase: every hand gets its mark, and the dealer takes what is lost. A dealer who has shown one card alone
// has played against nobody, and there are no marks.
class LoseState : public SettlementState {
public:
    using SettlementState::SettlementState;

    void OnInit() override;
};

}  // namespace marovell
