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
    // The cell of one day, from 1.
    class CDayItem {
    public:
        CDayItem(LayoutView& popup, int day) : m_popup(popup), m_day(day) {}

        void createDay(const std::string& reward, bool isCollected) const;
        void light() const;  // it is the one to collect
        Point middle() const;
        void stamp() const;  // as collected, when the stamp has come down

    private:
        std::string part(const char* name) const { return name + std::to_string(m_day); }
        void onEffectComplete() const;

        LayoutView& m_popup;
        const int m_day;
    };

    CDayItem today() { return {*this, m_today}; }
    void createMissions(const SWeeklyInfo& week);
    void showTickets(const SWeeklyInfo& week);
    void setMissionContainer(bool isCollectable);
    void onRewardBonus();
    void onTicketReceive();
    void dismiss() override;

    const int m_today;
    std::shared_ptr<ShareBox> m_share;
};

}  // namespace marovell
