#pragma once

#include "pieces/animations/CAnimationBase.h"

namespace marovell {

struct SInsuranceResult;

// Pays a blackjack one to one, at once, for whoever takes even money. When the last of the player's own has reached
// him, he is asked about insurance for his other hands.
class CEvenMoneyAni : public CAnimationBase {
public:
    using CAnimationBase::CAnimationBase;

    // Does nothing for another choice. The dealer's chips leave after the delay.
    void Start_Old(const SInsuranceResult& answer, Duration startDelay = {});

private:
    void countDown(std::uint32_t bettorSeat);
};

}  // namespace marovell
