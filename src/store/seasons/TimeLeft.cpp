#include "store/seasons/TimeLeft.h"

#include <algorithm>

#include "core/CSpecialBonusManager.h"
#include "display/TextField.h"
#include "platform/Loop.h"

namespace marovell {
namespace {

using Clock = std::chrono::hh_mm_ss<std::chrono::seconds>;

constexpr auto endOfHalloween = std::chrono::sys_days(std::chrono::year(2016) / 11 / 1) + 23h + 59min + 59s;

std::string withZeros(auto duration, std::size_t digits = 2) {
    const std::string text = std::to_string(duration.count());
    return std::string(digits - std::min(digits, text.size()), '0') + text;
}

}  // namespace

std::string TimeLeft::ofPromotion() {
    const Clock left{std::chrono::seconds(CSpecialBonusManager::getInstance().gs_iRemainPromotionTime())};
    if (left.to_duration() <= 0s) return {};
    const std::string hours = left.hours() > 0h ? withZeros(left.hours()) + "h " : "";
    return hours + withZeros(left.minutes()) + "m " + withZeros(left.seconds()) + "s";
}

std::string TimeLeft::ofHalloween() {
    const auto span = endOfHalloween.time_since_epoch() - World::current().loop().date();
    const Clock left{std::max(std::chrono::duration_cast<std::chrono::seconds>(span), 0s)};
    return withZeros(left.hours(), 3) + ":" + withZeros(left.minutes()) + ":" + withZeros(left.seconds());
}

void TimeLeft::show(TextField& text, Reading read) {
    m_timer.onTick = {text, [&text, read] {
                          if (const std::string time = read(); !time.empty()) text.text(time);
                      }};
    m_timer.onTick();
    m_timer.start();
}

}  // namespace marovell
