/*
 * Turns a prize that is already decided into the two rotations that show it. Each value is looked
 * up in its ring, and its index times the width of a field is added to four full turns. The daily
 * prize is read ready-made from CGlobalInfo, while the mega credit is multiplied here.
 */
#include "rewards/wheel/Wheel.h"

#include <algorithm>
#include <array>

#include "core/CGlobalInfo.h"
#include "session/CMegaWheelManager.h"

namespace marovell {
namespace {

using Ring = std::array<int, 12>;

// As they pass the pointer.
constexpr Ring amountRing = {500'00,   1'000'00,  2'000'00,  3'000'00,  5'000'00,   6'000'00,
                             8'000'00, 10'000'00, 20'000'00, 50'000'00, 100'000'00, 500'000'00};
constexpr Ring dailyRing = {2, 7, 6, 5, 4, 3, 2, 7, 5, 5, 4, 3};
constexpr Ring megaRing = {20, 70, 60, 50, 40, 30, 20, 70, 50, 50, 40, 30};

constexpr double RULLETTEPERVALUE = 30, RULLETTEPERVALUEMAL = 30;  // degrees of an amount and of a multiplier

// The first match counts: a multiplier of 5 sits at index 3 of dailyRing, so the ring turns 1440 +
// 3 * 30 = 1530 degrees.
double turnTo(const Ring& ring, std::int64_t value, double degreesOfField) {
    constexpr double fullTurns = 4 * 360;
    const auto found = std::ranges::find(ring, value);
    return fullTurns + (found == ring.end() ? 0 : degreesOfField * double(found - ring.begin()));
}

}  // namespace

Wheel::Prize Wheel::dailyPrize() {
    CGlobalInfo& global = CGlobalInfo::getInstance();
    return {Mode::MODE_DAILY, global.gs_iConsecutiveVisitsCount(), global.gs_iSpinCountOfDailyBonus(),
            global.gs_iDailyBonusMoney()};
}

Wheel::Prize Wheel::megaPrize(const BigInt& amount, int multiplier) {
    return {Mode::MODE_MEGA, amount, multiplier, BigInt::multiply(amount, multiplier)};
}

Wheel::Angles Wheel::anglesOf(const Prize& prize) {
    const Ring& multiplierRing = prize.mode == Mode::MODE_MEGA ? megaRing : dailyRing;
    // Angles count clockwise, so the counter-clockwise ring of amounts gets the negative one.
    return {-turnTo(amountRing, prize.amount.lowBits(), RULLETTEPERVALUE),
            turnTo(multiplierRing, prize.multiplier, RULLETTEPERVALUEMAL)};
}

bool Wheel::hasMegaSpinToOffer() {
    CMegaWheelManager& mega = CMegaWheelManager::GetInstance();
    return mega.Coin() > 0 || mega.Count() == 0;
}

}  // namespace marovell
