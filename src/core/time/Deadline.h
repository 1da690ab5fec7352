#pragma once

#include <chrono>

#include "platform/Loop.h"

namespace marovell {

// When something ends, such as the wait for a bonus. It is kept as a date of the platform server's clock, and what is
// left is read from that. So nothing counts, and the time passes as well while the machine sleeps.
class Deadline {
public:
    Deadline() = default;  // long ago
    static Deadline in(std::chrono::seconds time);

    std::chrono::seconds left() const;  // never less than 0
    bool isOver() const { return left() == 0s; }

private:
    Duration m_date{0};
};

}  // namespace marovell
