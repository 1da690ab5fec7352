#pragma once

#include "rewards/start/BonusPopup.h"
#include "widgets/Collecting.h"

namespace marovell {

// Thanks the player who has liked the fan page. His bonus may be among the chips that he sees already.
class CFanPageLikeResultView : public BonusPopup {
public:
    static constexpr int BONUS = 100'000'00;

    CFanPageLikeResultView(Task hideBanner, bool isCounted)
        : BonusPopup("fanpagethanksdata", BONUS),
          m_hideBanner(std::move(hideBanner)),
          m_missing(isCounted ? 0 : BONUS) {}

private:
    void collect(const Task& done) override {
        collectUnlessRead(m_missing, m_readings, done);
        m_hideBanner();
    }

    const Task m_hideBanner;
    const BigInt m_missing;
    const int m_readings = ShownChips::getInstance().readings();
};

}  // namespace marovell
