#pragma once

#include "pieces/animations/CAnimationBase.h"

namespace marovell {

struct SInsuranceResult;

// Pays a blackjack one to one, at once, for whoever takes even money. When the last of the player's own has reached
// him, he is asked about insurance for his other hands.
class CEvenMoneyAni : public CAnimationBase {
public:
    using CAnimationBase::CAnimationBase;

    void Start_Old(const SInsuranceResult& answer);  // does nothing for another choice

private:
    void countDown(std::uint32_t bettorSeat);
};

}  // namespace marovell
