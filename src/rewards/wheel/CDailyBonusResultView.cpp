#include "rewards/wheel/CDailyBonusResultView.h"

#include "core/CCurrencyFormatter.h"
#include "display/StageClock.h"
#include "resources/text/LocalizedText.h"
#include "session/CLeagueManager.h"
#include "widgets/Collecting.h"

namespace marovell {

CDailyBonusResultView::CDailyBonusResultView(const Wheel::Prize& prize)
    : RewardPopup(prize.mode == Wheel::Mode::mega ? "megaprizedata" : "dailyprizedata"), m_credit(prize.credit) {
    const bool isMega = prize.mode == Wheel::Mode::mega;
    write("description", localized(isMega ? 429 : 439) + " " +
                             CCurrencyFormatter::getInstance().formatNumberByString(prize.amount.toString()) + " X " +
                             std::to_string(prize.multiplier));
    if (const CLeagueInfo* const league = CLeagueManager::GetInstance().GetLeagueInfo(); league && !isMega) {
        write("league", league->GetLeagueName() + " x " + league->GetWheelBonusRatio());
    }
    m_counter.showCurrencyMark(false);
    onTap("collect", [this] { dismiss(); });
}

void CDailyBonusResultView::appear() {
    const auto count = [this] { m_counter.IncreaseMoney(m_credit, m_oGUI.getDisplayObject<TextField>("oBonusMoney")); };
    y(342);
    alpha(0.3);
    tween(*this, 200ms).y(0).alpha(1).ease("easeInOutBounce").onEnd({*this, count});
}

void CDailyBonusResultView::dismiss() {
    constexpr int bigPrize = 350'000'00;
    if (!acceptsPress()) return;
    const auto collected = [this] {
        close();
        continueStart();
    };
    collectWithBurst(m_credit, {*this, collected}, m_credit >= BigInt(bigPrize) ? Burst::big : Burst::common);
}

}  // namespace marovell
