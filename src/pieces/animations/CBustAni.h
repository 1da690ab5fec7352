#pragma once

#include "pieces/animations/CAnimationBase.h"

namespace marovell {

// The bets on a bust hand go to the dealer.
class CBustAni : public CAnimationBase {
public:
    using CAnimationBase::CAnimationBase;

    // All of them, and a second later the queue is released.
    void StartAll(std::uint32_t betSeat, std::uint32_t hand);
    void StartLater(std::uint32_t betSeat, std::uint32_t hand);  // when the bust has been seen

    // One bettor's, without a release.
    void Start(std::uint32_t betSeat, std::uint32_t hand, std::uint32_t bettorSeat);
};

}  // namespace marovell
