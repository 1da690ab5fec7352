#pragma once

#include <deque>

#include "pieces/animations/CAnimationBase.h"
#include "tablemodel/records/SIntermediateResult.h"

namespace marovell {

// Pays a list of bets one after another, on a tick of 0.1 s: a payout takes two ticks, one that is skipped a single
// one.
class CPayoutsAni : public CAnimationBase {
protected:
    static constexpr Duration TICK = 100ms;

    using CAnimationBase::CAnimationBase;

    void payInTurn(std::deque<SIntermediateResult> results);  // the first one now

private:
    virtual bool payResult(const SIntermediateResult& result) = 0;  // tells whether chips fly
    virtual void end() = 0;
};

}  // namespace marovell
