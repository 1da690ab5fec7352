/*
 * Tells which day and week hold for a player, from the loop's clock and a tally of his newest day.
 * Only begin() moves that tally; the other methods read it, and today() takes the clock's day for
 * a player who has none.
 */
#include "service/economy/Economy.h"

namespace marovell::economy {

Seconds Days::now() const {
    return std::chrono::floor<std::chrono::seconds>(m_economy.loop.date()).count();
}

bool Days::begin(std::int64_t uid) {
    const Tally newest = m_economy.tallies(uid, "day");
    const Day day = now() / secondsInDay;
    if (day <= newest.get()) return false;
    newest.set(day);
    return true;
}

Tally Days::returns(std::int64_t uid) const {
    return m_economy.tallies(uid, "days");
}

Day Days::today(std::int64_t uid) const {
    const Day newest = m_economy.tallies(uid, "day").get();
    return newest > 0 ? newest : now() / secondsInDay;
}

Seconds Days::intoDay(std::int64_t uid) const {
    // When the clock has gone back, the difference is negative and becomes 0. When midnight has
    // passed but begin() hasn't run, it stops at a full day.
    return std::clamp<Seconds>(now() - today(uid) * secondsInDay, 0, secondsInDay);
}

Seconds Days::intoWeek(std::int64_t uid) const {
    const Day day = today(uid);
    // On a Wednesday this is two whole days plus the time since midnight.
    return (day - mondayOf(weekOf(day))) * secondsInDay + intoDay(uid);
}

}  // namespace marovell::economy
