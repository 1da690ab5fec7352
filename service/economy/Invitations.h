#pragma once

#include "service/economy/Promotions.h"

namespace marovell::economy {

// The week's mission of inviting friends, in four steps. What is left of a count carries into the next step.
class Invitations : Area {
public:
    static constexpr int steps = 4;

    using Area::Area;

    Promotion mission(std::int64_t uid) const;  // with his step, 5 after the last, and his count in it
    void count(std::int64_t uid, int friends);

    void bringOneShortOf(std::int64_t uid, int step);  // for scenes
};

}  // namespace marovell::economy
