#pragma once

#include "base/BigInt.h"
#include "display/Container.h"

namespace marovell {

// Shows by how much somebody's money has changed: "+ 1,000" pops up, stays for a moment, and sinks away.
class CMoneyEffect {
public:
    // Only a gain can end in a sparkle.
    explicit CMoneyEffect(bool endsInSparkle = false) : m_endsInSparkle(endsInSparkle) {}

    // Nobody here calls this. In the parent, at the anchor and the gap for its sign below it. Does nothing without a
    // parent.
    void ShowMoneyEffect(Container* parent, const BigInt& amount, double plusGapY = 20, double minusGapY = 70,
                         Point anchor = {}) const;

private:
    void OnEndAni(Node& sign, bool isPlus) const;

    bool m_endsInSparkle;
};

}  // namespace marovell
