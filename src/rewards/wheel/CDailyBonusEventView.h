#pragma once

#include "rewards/RewardPopup.h"
#include "rewards/wheel/Wheel.h"

namespace marovell {

struct CustomEvent;

// A wheel to spin. The daily one knows its prize, and has no other way out. The button of the mega wheel buys a spin,
// or has the server draw the prize of one. A second after the rings have stopped the popup closes and tells the result.
class CDailyBonusEventView : public RewardPopup {
public:
    using Result = Callback<void(const Wheel::Prize&)>;

    CDailyBonusEventView(Wheel::Mode mode, Wheel::Angles rest);

    void startWheel(Result result) { m_result = std::move(result); }  // whom it tells
    Wheel::Mode GetMode() const { return m_mode; }

    // False when it is not the wheel for that prize, or has been spun already.
    bool playWheel(const Wheel::Prize& prize);

private:
    void onSpinEffectHandler();
    void buySpin();
    static void onBuyListener(int errorCode);
    void onChangeMegaCoin(const CustomEvent&) { offerMegaSpin(); }
    void offerMegaSpin();
    void showPrice(bool isShown);
    void arm(bool isArmed) { get<Button>("spin").enabled(isArmed); }
    void stopAt(const Wheel::Prize& prize);
    void appear() override;
    void dismiss() override;

    const Wheel::Mode m_mode;
    Result m_result;
    bool m_isSpun = false;
};

}  // namespace marovell
