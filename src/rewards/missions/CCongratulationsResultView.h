#pragma once

#include "rewards/RewardPopup.h"

namespace marovell {

class ShareBox;

// Congratulates the player on a fortune that he has passed in a game, or on the free chips of a friend's link.
class CCongratulationsResultView : public RewardPopup {
public:
    static constexpr int ACCOUNT_TYPE = 1, FEED_TYPE = 2;

    // The amount is the milestone, or the prize.
    explicit CCongratulationsResultView(BigInt amount, int type = ACCOUNT_TYPE);

private:
    void dismiss() override;
    void feed() const;
    void finish();

    const BigInt m_amount;
    const bool m_isPrize;
    std::shared_ptr<ShareBox> m_share;
};

}  // namespace marovell
