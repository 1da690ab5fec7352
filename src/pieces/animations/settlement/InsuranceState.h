#pragma once

#include "pieces/animations/settlement/SettlementState.h"

namespace marovell {

// The first phase: the insurance is paid, if the dealer has a blackjack.
class InsuranceState : public SettlementState {
public:
    using SettlementState::SettlementState;

    void OnInit() override;
};

}  // namespace marovell
