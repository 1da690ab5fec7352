#pragma once

#include "rewards/RewardPopup.h"
#include "rewards/wheel/Wheel.h"
#include "ui/money/CStageMoneyChange.h"

namespace marovell {

// What a wheel has brought. The amount counts up, but can be collected from the start.
class CDailyBonusResultView : public RewardPopup {
public:
    explicit CDailyBonusResultView(const Wheel::Prize& prize);

private:
    void appear() override;
    void onMoveComplete();
    void dismiss() override { OnCollectHandler(); }
    void OnCollectHandler();
    void onParticleComplete();

    const BigInt m_credit;
    CStageMoneyChange m_counter;
};

}  // namespace marovell
