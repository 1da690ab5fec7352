#pragma once

#include <cstdint>
#include <string>

#include "base/BigInt.h"

namespace marovell {

// A change of one player's bets on one seat, before the deal.
struct SInitBettingAns {
    std::string gs_strBetPlayerId;
    std::uint32_t gs_uiBetPlayerSeatId = 0;  // where he sits
    std::uint32_t gs_uiBetSeatId = 0;        // where the bets lie
    std::uint32_t gs_uiBettingButton = 0;    // BET_BET, or BET_NOBET when he clears them
    BigInt gs_llBetMoney;                    // the changes, below zero when he takes chips back
    BigInt gs_llPairBetMoney;
    BigInt gs_llTotalBetMoney;  // what lies there now
    BigInt gs_llTotalPairBetMoney;
};

}  // namespace marovell
