#pragma once

#include <string>

#include "platform/Timer.h"

namespace marovell {

class TextField;

// Writes into a text how long a sale still runs: at once, and then every second.
class TimeLeft {
public:
    using Reading = std::string (*)();  // an empty one leaves the text as it is

    static std::string ofPromotion();  // "01h 02m 05s", "02m 05s"; nothing once the time is up
    static std::string ofHalloween();
    static std::string timeDifference(Duration startTime, Duration endTime);  // "052:03:09", and never less than none

    void show(TextField& text, Reading read);

private:
    Timer m_timer{1s};
};

}  // namespace marovell
