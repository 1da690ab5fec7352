#pragma once

#include "rewards/RewardPopup.h"
#include "state/bodies/SMissionResult.h"

namespace marovell {

class ShareBox;

// A mission is achieved. Collecting its reward tells the platform server, which pays it then.
class CMissionResultView : public RewardPopup {
public:
    explicit CMissionResultView(SMissionResult result);

private:
    void dismiss() override;  // collects
    void feed() const;

    const SMissionResult m_result;
    std::shared_ptr<ShareBox> m_share;
};

}  // namespace marovell
