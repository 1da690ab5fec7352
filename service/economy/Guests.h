#pragma once

#include "service/economy/Area.h"

namespace marovell::economy {

// What a player hears when he has played as a guest and then signs in to an account that exists already. A device sends
// its guest with each sign-in, so he hears it only once, until he has been that guest again.
class Guests : Area {
public:
    using Area::Area;

    void leave(std::int64_t guest, std::int64_t uid);  // for that account
    void comeBack(std::int64_t guest);
};

}  // namespace marovell::economy
