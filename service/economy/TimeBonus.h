#pragma once

#include "service/economy/Days.h"

namespace marovell::economy {

// The chips that a player may collect every two hours.
class TimeBonus : Area {
public:
    using Area::Area;

    Money amount(std::int64_t uid) const;
    Seconds wait(std::int64_t uid);   // 0 when it is ready
    Money collect(std::int64_t uid);  // nothing when it is too early
};

}  // namespace marovell::economy
