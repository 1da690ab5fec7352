/*
 * Shows what the wheel has won and credits it. The popup moves in, then the counter runs up to the
 * credit, and the button starts a burst of coins whose end closes the popup and lets the start go
 * on.
 */
#include "rewards/wheel/CDailyBonusResultView.h"

#include "core/CCurrencyFormatter.h"
#include "display/motion/StageClock.h"
#include "platform/Letters.h"
#include "resources/text/LocalizedText.h"
#include "session/CLeagueManager.h"
#include "widgets/Collecting.h"

namespace marovell {

CDailyBonusResultView::CDailyBonusResultView(const Wheel::Prize& prize)
    : RewardPopup(prize.mode == Wheel::Mode::MODE_MEGA ? "megaprizedata" : "dailyprizedata"), m_credit(prize.credit) {
    constexpr int megaBonusText = 429, dailyBonusText = 439, timesText = 1676;
    const std::string times = localized(timesText);
    const bool isMega = prize.mode == Wheel::Mode::MODE_MEGA;
    // Amount and multiplier are only shown. What is paid is the prize's credit as it came, not a
    // product worked out here.
    write("description", localized(isMega ? megaBonusText : dailyBonusText) + " " +
                             CCurrencyFormatter::getInstance().formatNumberByString(prize.amount.toString()) + times +
                             std::to_string(prize.multiplier));
    // The league's ratio appears for the daily wheel alone, and only if there is a league.
    if (const CLeagueInfo* const league = CLeagueManager::GetInstance().GetLeagueInfo(); league && !isMega) {
        write("league", league->GetLeagueName() + inSmallLetters(times) + league->GetWheelBonusRatio());
    }
    m_counter.showCurrencyMark(false);
    onTap("collect", [this] { OnCollectHandler(); });
}

void CDailyBonusResultView::appear() {
    constexpr double fromBelow = 342, faint = 0.3;
    y(fromBelow);
    alpha(faint);
    tween(*this, 200ms).y(0).alpha(1).ease("easeInOutBounce").onEnd({*this, [this] { onMoveComplete(); }});
}

// Counting starts after the move, so that it is seen from its beginning.
void CDailyBonusResultView::onMoveComplete() {
    m_counter.IncreaseMoney(m_credit, m_oGUI.getDisplayObject<TextField>("oBonusMoney"));
}

void CDailyBonusResultView::OnCollectHandler() {
    constexpr int bigPrize = 350'000'00;
    if (!acceptsPress()) return;
    // A credit of exactly 35,000,000 already gets the big burst, 34,999,999 the common one. The
    // full credit is paid even if the counter is still running.
    const Burst burst = m_credit >= BigInt(bigPrize) ? Burst::big : Burst::common;
    collectWithBurst(m_credit, {*this, [this] { onParticleComplete(); }}, burst);
}

void CDailyBonusResultView::onParticleComplete() {
    close();
    continueStart();
}

}  // namespace marovell
