#pragma once

#include <optional>

#include "display/motion/Tween.h"
#include "mvc/Notifier.h"
#include "widgets/Badge.h"
#include "widgets/LayoutView.h"

namespace marovell {

// The buttons along the lower edge of the home screen, with their badges, and the countdowns of the time bonus and of
// the weekly top 100. It keeps nothing of the game itself: each refresh reads the managers.
class BottomMenu : public LayoutView, Notifier {
public:
    BottomMenu();

    void move(bool isShown, bool slides);
    void lock(bool isLocked);  // for the tutorial; the top 100 stay open

    void refreshInboxNum();
    void refreshTicketNum();
    void onTimer();            // the countdowns
    void SetTimeBonusRatio();  // the league may have changed

    // The button of the event for those who reach level 3.
    void ShowEventBanner(bool popsIn);

    Signal<> fanPageTapped;
    void HideFanPageBanner();

private:
    void addButtons();
    void addSocialButton();
    void checkTop100Season();
    void SetFreeCoinTime();
    void SetTop100Time();
    void showOptional(std::string_view id, bool isShown);
    void spreadButtons();

    void openTickets();
    void openTop100Result();
    void collectTimeBonus();

    std::shared_ptr<Badge> m_inboxBadge = std::make_shared<Badge>(), m_ticketBadge = std::make_shared<Badge>();
    bool m_isShown = true;
    std::optional<Duration> m_collected;  // the time bonus that was told then, until the server tells the next
    Tween m_oTween;
};

}  // namespace marovell
