#pragma once

#include "rewards/RewardPopup.h"

namespace marovell {

// Shows an amount, which its button "collect" hands over. Then the popups of the start go on.
class BonusPopup : public RewardPopup {
protected:
    BonusPopup(const std::string& layout, BigInt amount);

    void dismiss() override;                 // nobody leaves without his chips
    virtual void collect(const Task& done);  // in a burst of coins

    const BigInt m_amount;
};

}  // namespace marovell
