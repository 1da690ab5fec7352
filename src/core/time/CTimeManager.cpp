#include "core/time/CTimeManager.h"

#include <array>

namespace marovell {

void CTimeManager::gs_dateFromServer(Duration date) {
    m_dateFromServer = date;
    gs_dateLocalTimeAtClientStart(World::current().loop().now());
}

Duration CTimeManager::getCurrentUTCTime() const {
    return m_dateFromServer + World::current().loop().now() - gs_dateLocalTimeAtClientStart();
}

std::string_view CTimeManager::getAbbreviationOfMonth(int month) {
    constexpr std::array<std::string_view, 12> months = {"Jan", "Feb", "Mar", "Apr", "May", "Jun",
                                                         "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
    return month >= 0 && month < int(months.size()) ? months[month] : "None";
}

}  // namespace marovell
