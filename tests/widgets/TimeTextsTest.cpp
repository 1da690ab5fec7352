/*
 * Compares two ways to write a countdown, at the borders where their form changes.
 */
#include <gtest/gtest.h>

#include "widgets/TimeTexts.h"

namespace marovell {

TEST(Countdown, ReadsAsAClockOrInDaysAndHours) {
    // From an hour on, days drops minutes and seconds: 3725 gives "1h", and 360000, which is 100
    // hours, gives "4d 4h".
    const struct {
        int seconds;
        const char *clock, *days;
    } cases[] = {
        {-5, "00:00", "00:00"},       {0, "00:00", "00:00"},          {59, "00:59", "00:00:59"},
        {3599, "59:59", "00:59:59"},  {3600, "01:00:00", "1h"},       {3725, "01:02:05", "1h"},
        {86400, "24:00:00", "1d 0h"}, {360000, "100:00:00", "4d 4h"},
    };
    for (const auto& [seconds, clock, days] : cases) {
        EXPECT_EQ(shortCountdown(seconds), clock);
        EXPECT_EQ(dayCountdown(seconds), days);
    }
}

}  // namespace marovell
