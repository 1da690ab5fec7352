#pragma once

#include <cstdint>
#include <vector>

#include "base/BigInt.h"

namespace marovell {

// The main bets on one seat.
struct SMainBetInfo {
    std::uint32_t gs_uiSetID = 0;
    std::vector<BigInt> gs_vMainBet;

    void clear() { *this = {}; }
};

}  // namespace marovell
