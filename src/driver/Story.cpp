/*
 * Appends each event told to one growing text, stamped with the loop's clock in seconds, unless
 * detail is none.
 */
#include "driver/Story.h"

#include <cstdio>

namespace marovell {

void Story::tell(std::string_view who, std::string_view what) {
    if (detail == Detail::none) return;
    char time[32];
    std::snprintf(time, sizeof time, "%9.3fs  ", std::chrono::duration<double>(m_loop.now()).count());
    m_text.append(time).append(who).append(": ").append(what).append("\n");
}

}  // namespace marovell
