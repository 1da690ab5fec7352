/*
 * Stores an end date on the server's clock and works out the rest on request.
 */
#include "core/time/Deadline.h"

#include "core/time/CTimeManager.h"

namespace marovell {

Deadline Deadline::in(std::chrono::seconds time) {
    Deadline end;
    end.m_date = CTimeManager::getInstance().getCurrentUTCTime() + time;
    return end;
}

std::chrono::seconds Deadline::left() const {
    const Duration left = m_date - CTimeManager::getInstance().getCurrentUTCTime();
    // Rounds up, so 0.2 s left still reads as 1 and isOver() waits for the full time.
    return std::chrono::ceil<std::chrono::seconds>(std::max(left, Duration(0)));
}

}  // namespace marovell
