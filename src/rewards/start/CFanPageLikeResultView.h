#pragma once

#include "rewards/start/BonusPopup.h"

namespace marovell {

// Thanks the player who has liked the fan page.
class CFanPageLikeResultView : public BonusPopup {
public:
    static constexpr int BONUS = 100'000'00;

    explicit CFanPageLikeResultView(Task hideBanner)
        : BonusPopup("fanpagethanksdata", BONUS), m_hideBanner(std::move(hideBanner)) {}

private:
    void collect(const Task& done) override {
        BonusPopup::collect(done);
        m_hideBanner();
    }

    Task m_hideBanner;
};

}  // namespace marovell
