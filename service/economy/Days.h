#pragma once

#include "service/economy/Area.h"
#include "service/store/Tallies.h"

namespace marovell::economy {

using Seconds = std::int64_t;
using Day = std::int64_t;   // since 1970; it begins at 00:00 UTC
using Week = std::int64_t;  // likewise; it begins on Monday

constexpr Seconds secondsInHour = 60 * 60;
constexpr Seconds secondsInDay = 24 * secondsInHour;
constexpr int daysInWeek = 7;

// The date as it holds for each player: when the clock goes back, his newest day stays in force.
class Days : Area {
public:
    using Area::Area;

    static Week weekOf(Day day) { return (day + daysBeforeThursday) / daysInWeek; }
    static Day mondayOf(Week week) { return week * daysInWeek - daysBeforeThursday; }

    Seconds now() const;  // since 1970

    // Moves a player on to the day of the clock. Tells whether that is a new one for him.
    bool begin(std::int64_t uid);

    Tally returns(std::int64_t uid) const;  // the days on which he has come back since his welcome

    Day today(std::int64_t uid) const;
    Week week(std::int64_t uid) const { return weekOf(today(uid)); }
    Seconds intoDay(std::int64_t uid) const;
    Seconds intoWeek(std::int64_t uid) const;

private:
    static constexpr int daysBeforeThursday = 3;  // with which 1970 began
};

}  // namespace marovell::economy
