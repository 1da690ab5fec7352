/*
 * Shows an amount and, on an accepted press, has collect() pay it before the start goes on.
 */
#include "rewards/start/BonusPopup.h"

#include "widgets/Collecting.h"

namespace marovell {

BonusPopup::BonusPopup(const std::string& layout, BigInt amount) : RewardPopup(layout), m_amount(std::move(amount)) {
    write("oBonusMoney", rewardText(m_amount));
    onTap("collect", [this] { dismiss(); });
}

void BonusPopup::dismiss() {
    if (!acceptsPress()) return;
    const auto goOn = [this] {
        continueStart();
        close();
    };
    // An override of collect() must pass `done` on, or nothing here closes the popup.
    collect({*this, goOn});
}

void BonusPopup::collect(const Task& done) {
    collectWithBurst(m_amount, done);
}

}  // namespace marovell
