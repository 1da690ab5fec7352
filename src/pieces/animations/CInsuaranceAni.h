#pragma once

#include "pieces/animations/CAnimationBase.h"

namespace marovell {

struct SInsuranceResult;

// The insurance bets: each flies from its bettor to the hand, and all go to a dealer who has no blackjack.
class CInsuaranceAni : public CAnimationBase {
public:
    using CAnimationBase::CAnimationBase;

    void Start(const SInsuranceResult& answer);  // does nothing for another choice
    void InsuarChipAllToDealer();
};

}  // namespace marovell
