#pragma once

#include "rewards/RewardPopup.h"
#include "rewards/start/LinkOutcome.h"

namespace marovell {

// Tells why the link that opened the game has brought no chips.
class CFanpageevenFailView : public RewardPopup {
public:
    CFanpageevenFailView();

    void tell(LinkOutcome outcome);

private:
    void dismiss() override;
};

}  // namespace marovell
