/*
 * Turns a wheel of two rings to a given prize and then reports it. The daily wheel plays its known
 * prize at the press; the mega wheel spends a coin by asking the server, whose prize must come
 * back through playWheel(), or else sells a spin or closes. After the spin stopAt() shows the win
 * and hands the prize to m_result, so startWheel() has to be called before that. m_isSpun is set
 * once and from then on bars a second spin, rearming and leaving.
 */
#include "rewards/wheel/CDailyBonusEventView.h"

#include <numbers>

#include "core/CGlobalInfo.h"
#include "core/EventManager.h"
#include "core/records/SPaymentInfo.h"
#include "display/motion/StageClock.h"
#include "display/motion/Ticker.h"
#include "platform/Platform.h"
#include "platform/sound/Sound.h"
#include "session/CJovModel.h"
#include "session/CMegaWheelManager.h"

namespace marovell {
namespace {

// The sound changes after 2 s, the rings stop at 3 s, and the result is told at 4 s.
constexpr Duration spinTime = 3s, fastTime = 2s, timeToLook = 1s;

// Wheel::Angles are in degrees but rotation() takes radians: 90 becomes about 1.571.
double inRadians(double degrees) {
    return degrees * std::numbers::pi / 180;
}

Sound& wheelSound() {
    return World::current().platform().sound;
}

void soundSlowing() {
    wheelSound().stop("wheel1mp3");
    wheelSound().playEffect("wheel2mp3");
}

}  // namespace

CDailyBonusEventView::CDailyBonusEventView(Wheel::Mode mode, Wheel::Angles rest)
    : RewardPopup(mode == Wheel::Mode::MODE_MEGA ? "megawheeldata" : "dailywheeldata"), m_mode(mode) {
    get("amounts").rotation(inRadians(rest.amounts));
    get("multipliers").rotation(inRadians(rest.multipliers));
    loop("lights", mode == Wheel::Mode::MODE_MEGA ? "[F]Mega_SpinTheWheel_light" : "[F]Nomal_SpinTheWheel_light");
    loop("lamps", "wheel_lamps");
    loop("arrow", "[F]Nomal_Daily_Arrow");
    onTap("spin", [this] { onSpinEffectHandler(); });
    if (mode != Wheel::Mode::MODE_MEGA) return;
    offerMegaSpin();
    EventManager::GetInstance().addEventListener(CustomEvent::onChangeMegaCoin, *this,
                                                 &CDailyBonusEventView::onChangeMegaCoin);
}

void CDailyBonusEventView::appear() {
    // The daily wheel makes no entrance of its own.
    if (m_mode != Wheel::Mode::MODE_MEGA) return;
    constexpr double fromBelow = 200, faint = 0.3;
    y(fromBelow);
    alpha(faint);
    tween(*this, 500ms).y(0).alpha(1).ease("easeInOutBack");
}

void CDailyBonusEventView::offerMegaSpin() {
    // Answers and coin changes can arrive during the spin, and must not arm the button of a
    // turning wheel.
    if (m_isSpun) return;
    showPrice(CMegaWheelManager::GetInstance().Coin() == 0);
    arm(true);
}

void CDailyBonusEventView::showPrice(bool isShown) {
    show("forSale", isShown);
    show("label", !isShown);
}

void CDailyBonusEventView::onSpinEffectHandler() {
    // Disarmed before any request, so that a second press can't ask or buy again while the first
    // is pending.
    arm(false);
    if (m_mode == Wheel::Mode::MODE_DAILY) {
        playWheel(Wheel::dailyPrize());
    } else if (CMegaWheelManager::GetInstance().Coin() > 0) {
        const auto rearm = Awaited<void()>::atAnyTime(*this, [this] { offerMegaSpin(); });  // unless it turns
        CJovModel::current()->OnAcceptPromotionPrizeInfoReq(CJovModel::MEGA_WHEEL, rearm);
    } else if (Wheel::hasMegaSpinToOffer()) {
        buySpin();
    } else {
        dismiss();
    }
}

void CDailyBonusEventView::buySpin() {
    constexpr int priceInCents = 199, nameText = 1624;
    SPaymentInfo spin;
    spin.strProductName = SPaymentInfo::MEGA_WHEEL_SPIN;
    spin.gs_nRealMoney = priceInCents;
    spin.iNameText = nameText;
    spin.strIconType = "wheel";
    // Bound to the model and not to this popup, so that a paid spin is still asked for when the
    // popup has gone.
    CGlobalInfo::getInstance().gs_oInAppManager()->onBuyInApp(spin, {*CJovModel::current(), onBuyListener});
}

// The popup may have been closed meanwhile. The answer about the spins that he holds arms its button again.
void CDailyBonusEventView::onBuyListener(int errorCode) {
    if (errorCode == 0) {
        CJovModel::current()->OnPromotionPrizeInfoReq(CJovModel::MEGA_WHEEL);
        CJovModel::current()->OnPromotionPrizeInfoReq(CJovModel::TODAY_PURCHASE_COUNT_MEGAWHEEL);
    } else if (const auto wheel = find<CDailyBonusEventView>()) {
        wheel->offerMegaSpin();
    }
}

// On the clock that nobody empties: there is no way past a wheel that never stops.
bool CDailyBonusEventView::playWheel(const Wheel::Prize& prize) {
    // The mode is tested first, so a prize for the other wheel doesn't mark this one as spun. The
    // exchange then tests and sets the flag in one step.
    if (prize.mode != GetMode() || std::exchange(m_isSpun, true)) return false;
    arm(false);
    showPrice(false);
    get("label").alpha(0.5);
    show("arrow", false);
    show("pointer", false);
    loop("flipper", "[F]Wheel_Fipper");
    loop("buttonLight", "[F]SpinTheWheel_Center_btn_eff");
    wheelSound().playEffect("wheel1mp3");

    Ticker& clock = Ticker::current();
    const Wheel::Angles goal = Wheel::anglesOf(prize);
    clock.call(fastTime, {*this, soundSlowing});
    clock.tween(get("amounts"), spinTime).rotation(inRadians(goal.amounts)).ease("easeOutSine");
    // Only this ring reports the end. Both must keep the same duration, or stopAt() could come
    // while the amounts still turn.
    clock.tween(get("multipliers"), spinTime)
        .rotation(inRadians(goal.multipliers))
        .ease("easeOutSine")
        .onEnd({*this, [this, prize] { stopAt(prize); }});
    return true;
}

void CDailyBonusEventView::stopAt(const Wheel::Prize& prize) {
    show("flipper", false);
    show("pointer");
    loop("winLight", "[F]SpinTheWheel_Congrats_light");
    // Holds its own copy of the prize, as it runs a second after this call has returned.
    const auto handOver = [this, prize] {
        close();
        m_result(prize);
    };
    Ticker::current().call(timeToLook, {*this, handOver});
}

void CDailyBonusEventView::dismiss() {
    // Once spun, the popup is closed by stopAt(), which doesn't continue the start; that is left
    // to whoever receives the result.
    if (m_isSpun) return;
    close();
    continueStart();
}

}  // namespace marovell
