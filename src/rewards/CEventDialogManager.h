#pragma once

#include <functional>
#include <span>

#include "core/ShownChips.h"
#include "mvc/Notifier.h"
#include "platform/Owner.h"
#include "rewards/wheel/Wheel.h"

namespace marovell {

struct CustomEvent;

// The popups that greet the player after he has signed in: one at a time, in a fixed order, each only if it is due.
// Every one of them ends by sending TYPE_EVENT_START_EVENTPAGE, which opens the next. The league comes last.
//
// It also leads from a wheel to its prize, whenever that wheel is spun.
class CEventDialogManager : public Owner, Notifier {
public:
    // For the popups of other areas. One that is empty is passed over.
    struct Openers {
        std::function<void()> notice = {};
        std::function<void(unsigned season)> season = {};  // a type of CPromotionManager
    };

    explicit CEventDialogManager(Openers openers);

    void startEventPopup();

    void OpenMegaWheelDialog();  // unless today's spin has been bought and used
    void showWeeklyBonusEvent();
    void DestroySpinTheWheel();

    // What stands behind "eventtoken" in a link, still encoded. Empty when there is nothing.
    static std::string tokenOf(std::string_view link);

private:
    struct Step {
        bool (*isDue)();
        bool (CEventDialogManager::*open)();  // tells whether the queue is to wait
        bool chimes;
    };
    static const Step steps[];

    bool showNotice();
    bool showWelcomeEventDialog();
    bool showFirstConnectionBonus();
    bool showFanPageLikeResult();
    bool showFeedAndPost();
    bool showDailyBonusDialog();
    bool showMegaWheelDialog();
    bool releaseWheel();
    bool showLoginWeeklyBonusEvent();
    bool endHandOut();
    bool showGreetingPackageEvent();
    bool showSpecialOfferPackageEvent();
    bool showPromotionEvent();
    bool showPushAcceptDialog();
    bool showRateDialog();
    bool showTutorial();

    void showFeedDialog(bool success, int state, double prize);
    void nextTutorialStep();
    void openFrom(const std::string& group, std::function<void()> open);
    void openWheel(Wheel::Mode mode);
    void onRewardRes(const CustomEvent& drawn);
    void showDailyBonusResultDialog(const Wheel::Prize& prize);

    Openers m_openers;
    std::span<const Step> m_steps;                                        // still to come
    ShownChips::HandOut m_handOut = ShownChips::getInstance().handOut();  // the bonuses among them are booked already
    Wheel::Angles m_megaRest;                                             // where the last spin has left the mega wheel
};

}  // namespace marovell
