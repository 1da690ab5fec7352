#pragma once

#include <memory>

#include "base/BigInt.h"
#include "display/Container.h"

namespace marovell {

// Shows by how much somebody's money has changed: "+ 1,000" pops up, stays for a moment, and sinks away.
struct CMoneyEffect {
    // In the parent, at the anchor and the gap for its sign below it. Does nothing without a parent. Only a gain
    // can end in a sparkle.
    static void ShowMoneyEffect(Container* parent, const BigInt& amount, double plusGapY = 20, double minusGapY = 70,
                                Point anchor = {}, bool endsInSparkle = false);
};

}  // namespace marovell
