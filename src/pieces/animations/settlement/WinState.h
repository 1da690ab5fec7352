#pragma once

#include "pieces/animations/settlement/SettlementState.h"

namespace marovell {

// The last phase: pushes return and wins are paid, all hands together.
class WinState : public SettlementState {
public:
    using SettlementState::SettlementState;

    void OnInit() override;
};

}  // namespace marovell
