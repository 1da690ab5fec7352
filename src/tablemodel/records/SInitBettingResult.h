#pragma once

#include <cstdint>
#include <string>

#include "base/BigInt.h"

namespace marovell {

// One player's bets on one seat when the betting closes.
struct SInitBettingResult {
    std::string gs_strPlayerId;
    std::uint32_t gs_uiBetPlayerSeatId = 0;
    std::uint32_t gs_uiBetSeatId = 0;
    BigInt gs_llMainBetMoney;
    BigInt gs_llPairBetMoney;
};

}  // namespace marovell
