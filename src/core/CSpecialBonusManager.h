#pragma once

#include <chrono>
#include <optional>
#include <string_view>

#include "core/Property.h"
#include "core/time/Deadline.h"
#include "platform/World.h"

namespace marovell {

// What the home screen shows a countdown for: the time bonus, the season of the weekly top 100, and promotions. All are
// read and written as the seconds that are left, never less than 0, and kept as dates.
class CSpecialBonusManager {
public:
    static CSpecialBonusManager& getInstance() { return World::current().single<CSpecialBonusManager>(); }

    bool gs_bTimeBonus() const { return m_timeBonus && m_timeBonus->isOver(); }  // can be collected now
    int gs_iRemainSpecialBonusTime() const { return m_timeBonus ? left(*m_timeBonus) : 0; }
    Property<bool> gs_bIsBurningTime;
    int gs_iRemainBurningTime() const { return left(m_burningTime); }
    void gs_iRemainBurningTime(int seconds) { m_burningTime = endIn(seconds); }
    Property<std::chrono::microseconds> gs_dateReceivedSpecialBonusInfo;  // by the device's clock

    Property<int> gs_iTop100Season;
    int gs_iRemainTop100Time() const { return left(m_top100); }
    void gs_iRemainTop100Time(int seconds) { m_top100 = endIn(seconds); }
    int gs_iSpecialOfferTime() const { return left(m_specialOffer); }
    void gs_iSpecialOfferTime(int seconds) { m_specialOffer = endIn(seconds); }
    int gs_iRemainPromotionTime() const { return left(m_promotion); }
    void gs_iRemainPromotionTime(int seconds) { m_promotion = endIn(seconds); }

    // As the platform server tells them: the time bonus after the sign-in and after each collection, and promotions by
    // their keys. A season's key ends in its number, as in "WEEKLY_TOP100_SEASON_12".
    void setSpecialBonus(int remainTime, bool burning, int remainBurningTime);
    void setPromotion(std::string_view key, int seconds);

    void clear() { *this = {}; }

private:
    friend class World;
    CSpecialBonusManager() = default;

    static int left(const Deadline& end) { return int(end.left().count()); }
    static Deadline endIn(int seconds) { return Deadline::in(std::chrono::seconds(seconds)); }

    std::optional<Deadline> m_timeBonus;
    Deadline m_burningTime, m_top100, m_specialOffer, m_promotion;
};

}  // namespace marovell
