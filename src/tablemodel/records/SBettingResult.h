#pragma once

#include <cstdint>
#include <string>

#include "base/BigInt.h"

namespace marovell {

namespace PokerFramework {

// What a poker player has done in his turn.
struct SBettingResult {
    int gs_iErrorCode = 0;
    std::string gs_strPlayerID;
    int gs_iBettingButton = 0;
    BigInt gs_llRealBetMoney;
    BigInt gs_llOringRaiseMoney;

    void clear() { *this = {}; }
};

}  // namespace PokerFramework

// What a decision at blackjack means for one of those who bet on the hand.
struct SBettingResult {
    std::string gs_strBetPlayerId;
    std::uint32_t gs_uiSelectedButton = 0;
    std::uint32_t gs_uiBetPlayerSeatId = 0;
    BigInt gs_llBetMoney;      // what a double or a split adds
    BigInt gs_llChangedMoney;  // what a surrender costs, below zero

    void clear() { *this = {}; }
};

}  // namespace marovell
