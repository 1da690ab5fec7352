#pragma once

#include "rewards/RewardPopup.h"

namespace marovell {

// Offers chips for liking the fan page, which a tap on the panel opens. Its check box retires the offer for good.
class CFanPageLikeView : public RewardPopup {
public:
    explicit CFanPageLikeView(Task hideBanner);

private:
    void openPage();
    void onClosed() override;

    Task m_hideBanner;
    bool m_hasOpenedPage = false;
};

}  // namespace marovell
