#pragma once

#include "rewards/RewardPopup.h"

namespace marovell {

// Offers chips for liking the fan page, which its panel opens once, and again when no browser could. Its check box
// retires the offer for good.
class CFanPageLikeView : public RewardPopup {
public:
    explicit CFanPageLikeView(Task hideBanner);

private:
    void arm(bool isArmed);  // or it is grey
    void openPage();
    void onClosed() override;

    Task m_hideBanner;
};

}  // namespace marovell
