#pragma once

#include <algorithm>
#include <chrono>
#include <string_view>

#include "core/Property.h"
#include "platform/World.h"

namespace marovell {

// What the home screen counts down, in seconds: the time bonus, the season of the weekly top 100, and promotions.
class CSpecialBonusManager {
public:
    static CSpecialBonusManager& getInstance() { return World::current().single<CSpecialBonusManager>(); }

    Property<bool> gs_bTimeBonus;  // can be collected now
    Property<int> gs_iRemainSpecialBonusTime;
    Property<bool> gs_bIsBurningTime;
    Property<int> gs_iRemainBurningTime;
    Property<int> gs_iTop100Season;
    Property<std::chrono::microseconds> gs_dateReceivedSpecialBonusInfo;  // by the device's clock

    // Never less than 0.
    int gs_iRemainTop100Time() const { return m_iRemainTop100Time; }
    void gs_iRemainTop100Time(int seconds) { m_iRemainTop100Time = std::max(seconds, 0); }
    int gs_iSpecialOfferTime() const { return m_iSpecialOfferTime; }
    void gs_iSpecialOfferTime(int seconds) { m_iSpecialOfferTime = std::max(seconds, 0); }
    int gs_iRemainPromotionTime() const { return m_iRemainPromotionTime; }
    void gs_iRemainPromotionTime(int seconds) { m_iRemainPromotionTime = std::max(seconds, 0); }

    // As the platform server tells them: the time bonus after the sign-in and after each collection, and promotions by
    // their keys. A season's key ends in its number, as in "WEEKLY_TOP100_SEASON_12".
    void setSpecialBonus(int remainTime, bool burning, int remainBurningTime);
    void setPromotion(std::string_view key, int seconds);

    // To be called once a second.
    void countDown();

    void clear() { *this = {}; }

private:
    friend class World;
    CSpecialBonusManager() = default;

    int m_iRemainTop100Time = 0;
    int m_iSpecialOfferTime = 0;
    int m_iRemainPromotionTime = 0;
};

}  // namespace marovell
