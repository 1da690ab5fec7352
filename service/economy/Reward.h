#pragma once

#include <algorithm>

#include "service/store/Level.h"
#include "service/tables/Channel.h"

namespace marovell::economy {

// What a player gets for nothing grows with him, or it would soon be worth nothing: it is a part of the least bet at
// the dearest free-bet table that is open to him.
struct Reward {
    Money at(const Level& level) const {
        return std::max(atLeast, tables::dearestCashChannel(level.number).bet.least / 100 * percentOfBet);
    }

    int percentOfBet;
    Money atLeast = 0;
};

}  // namespace marovell::economy
