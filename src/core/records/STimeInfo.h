#pragma once

namespace marovell {

// A date and time in UTC.
struct STimeInfo {
    int m_iYear = 0, m_iMonth = 0, m_iDay = 0, m_iHour = 0, m_iMinute = 0, m_iSecond = 0;
};

}  // namespace marovell
