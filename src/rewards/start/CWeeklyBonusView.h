#pragma once

#include "rewards/RewardPopup.h"

namespace marovell {

class ShareBox;
struct SWeeklyInfo;

// The seven days of the weekly bonus for the player's level: chips, and at last a ticket. There is no way out before he
// has collected today's. It is an error to make it when the tables don't know his bonus.
class CWeeklyBonusView : public RewardPopup {
public:
    static constexpr int MAX_DAY = 7;
    static constexpr const char* GROUP = "weeklybonus";  // of its files, which it unloads when it closes

    CWeeklyBonusView();

private:
    void createMissions(const SWeeklyInfo& week);
    void showTickets(const SWeeklyInfo& week);
    void setMissionContainer(bool isCollectable);
    void onRewardBonus();
    void onTicketReceive();
    void stampToday();
    void dismiss() override;

    const int m_today;
    std::shared_ptr<ShareBox> m_share;
};

}  // namespace marovell
