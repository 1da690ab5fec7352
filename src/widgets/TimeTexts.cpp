/*
 * Splits seconds into days, hours, minutes and seconds by division and remainder, and joins the
 * parts to text.
 */
#include "widgets/TimeTexts.h"

#include <algorithm>

#include "base/NumberText.h"

namespace marovell {
namespace {

constexpr int minuteSeconds = 60, hourSeconds = 60 * minuteSeconds, daySeconds = 24 * hourSeconds;

}  // namespace

std::string shortCountdown(int seconds) {
    seconds = std::max(seconds, 0);
    // 3725 gives "01:" here, then 125 / 60 as "02" and the last 5 as "05".
    const std::string hours = seconds >= hourSeconds ? withZeros(seconds / hourSeconds) + ":" : "";
    return hours + withZeros(seconds % hourSeconds / minuteSeconds) + ":" + withZeros(seconds % minuteSeconds);
}

std::string dayCountdown(int seconds) {
    const std::string hours = std::to_string(seconds % daySeconds / hourSeconds) + "h";
    if (seconds >= daySeconds) return std::to_string(seconds / daySeconds) + "d " + hours;
    if (seconds >= hourSeconds) return hours;
    // shortCountdown() leaves out the hours below 3600, so 3599 gets "00:" in front; 0 or less
    // stays "00:00".
    return (seconds > 0 ? "00:" : "") + shortCountdown(seconds);
}

}  // namespace marovell
