#pragma once

#include <cstdint>
#include <string>

#include "base/BigInt.h"

namespace marovell {

// A player who drops out of a tournament.
struct SEliminationInfo {
    bool bEliminationRound = false;  // else he has run out of chips
    std::string strPlayerId;
    std::string strName;
    std::uint32_t uiSeatid = 0;
    BigInt llTotalMoney;
};

}  // namespace marovell
