#pragma once

#include <cstdint>
#include <string>

namespace marovell {

// Seconds that are left, as the player reads them; "00:00" when there are none.
std::string shortCountdown(int seconds);  // "01:02:05", "00:59"
std::string dayCountdown(int seconds);    // "2d 7h", "2h", "00:59:59"

}  // namespace marovell
