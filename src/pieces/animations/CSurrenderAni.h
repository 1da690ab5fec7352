#pragma once

#include "pieces/animations/CAnimationBase.h"

namespace marovell {

struct SBettingResult;

// A surrendered bet breaks in two: one half goes to the dealer, the other back to its bettor.
class CSurrenderAni : public CAnimationBase {
public:
    using CAnimationBase::CAnimationBase;

    void Start(std::uint32_t betSeat, std::uint32_t hand, const SBettingResult& result,
               Duration delay = {});  // which changes nothing: it always starts at once

private:
    SChips& breakOff(Point slot, const BigInt& half, double distance, std::function<void(SChips&)> leave);
};

}  // namespace marovell
