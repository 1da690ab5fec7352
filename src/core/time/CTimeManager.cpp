/*
 * Derives the server's present time from the last one it sent. Each arrival stores that time with
 * two readings of the device, its date and the loop's clock; the date carries the time forward,
 * and comparing both shows when to ask again.
 */
#include "core/time/CTimeManager.h"

#include <array>

namespace marovell {

void CTimeManager::gs_dateFromServer(Duration date) {
    const Loop& loop = World::current().loop();
    m_dateFromServer = date;
    m_dateLocalTimeAtClientStart = loop.date();
    m_loopTimeAtClientStart = loop.now();
}

Duration CTimeManager::getCurrentUTCTime() const {
    // With a server time of 1000 s that arrived at device date 400 s, a date of 460 s now gives
    // 1060 s.
    return m_dateFromServer + World::current().loop().date() - m_dateLocalTimeAtClientStart;
}

bool CTimeManager::hasDrifted() const {
    constexpr Duration mostDrift = 5s;
    const Loop& loop = World::current().loop();
    const Duration byDate = loop.date() - m_dateLocalTimeAtClientStart, byLoop = loop.now() - m_loopTimeAtClientStart;
    // Works in both directions: 70 s by date against 60 s by loop is a drift, a difference of
    // exactly 5 s is not.
    return std::chrono::abs(byDate - byLoop) > mostDrift;
}

std::string_view CTimeManager::getAbbreviationOfMonth(int month) {
    constexpr std::array<std::string_view, 12> months = {"Jan", "Feb", "Mar", "Apr", "May", "Jun",
                                                         "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
    return month >= 0 && month < int(months.size()) ? months[month] : "None";
}

}  // namespace marovell
