/*
 * Turns remaining time into text and keeps a text field current with it. show writes once, then
 * has the timer repeat the same Reading, which must therefore work out the time afresh at each
 * call.
 */
#include "store/seasons/TimeLeft.h"

#include <algorithm>

#include "base/NumberText.h"
#include "core/CSpecialBonusManager.h"
#include "display/TextField.h"
#include "platform/Loop.h"

namespace marovell {
namespace {

using Clock = std::chrono::hh_mm_ss<std::chrono::seconds>;

constexpr auto endOfHalloween = std::chrono::sys_days(std::chrono::year(2016) / 11 / 1) + 23h + 59min + 59s;

}  // namespace

std::string TimeLeft::ofPromotion() {
    const Clock left{std::chrono::seconds(CSpecialBonusManager::getInstance().gs_iRemainPromotionTime())};
    if (left.to_duration() <= 0s) return {};
    // 3725 seconds give 01h 02m 05s, and 125 seconds give 02m 05s, as the hours are left out at 0.
    const std::string hours = left.hours() > 0h ? withZeros(left.hours().count()) + "h " : "";
    return hours + withZeros(left.minutes().count()) + "m " + withZeros(left.seconds().count()) + "s";
}

std::string TimeLeft::ofHalloween() {
    return timeDifference(World::current().loop().date(), endOfHalloween.time_since_epoch());
}

std::string TimeLeft::timeDifference(Duration startTime, Duration endTime) {
    const Duration span = endTime - startTime;
    // A start after the end counts as 0 and gives 000:00:00; a span of 187389 seconds gives
    // 052:03:09.
    const Clock left{std::max(std::chrono::duration_cast<std::chrono::seconds>(span), 0s)};
    return withZeros(left.hours().count(), 3) + ":" + withZeros(left.minutes().count()) + ":" +
           withZeros(left.seconds().count());
}

void TimeLeft::show(TextField& text, Reading read) {
    const auto write = [&text, read] {
        if (const std::string time = read(); !time.empty()) text.text(time);
    };
    write();
    m_timer.onTick = {text, write};
    m_timer.start();
}

}  // namespace marovell
