#pragma once

#include "pieces/animations/CAnimationBase.h"

namespace marovell {

struct SBettingResult;

// The second stake of a double down flies from its bettor onto the first.
class CDoubleDownAni : public CAnimationBase {
public:
    using CAnimationBase::CAnimationBase;

    void Start(std::uint32_t betSeat, std::uint32_t hand, const SBettingResult& result);
};

}  // namespace marovell
