#pragma once

#include <cstdint>
#include <string>

#include "base/BigInt.h"

namespace marovell {

// One player's bets on one seat, as they are kept to be repeated.
struct SBetInfoPlayer {
    std::uint32_t gs_uiBetSeatId = 0;
    std::string gs_strPlayerId;
    bool gs_bPassBetting = false;  // a rebet leaves it out
    BigInt gs_llMainMoney;
    BigInt gs_llPairMoney;

    void Add(const BigInt& main, const BigInt& pair) {
        gs_llMainMoney += main;
        gs_llPairMoney += pair;
    }
    bool IsAllZero() const { return gs_llMainMoney <= 0 && gs_llPairMoney <= 0; }

    // Keeps the player and whether it is left out.
    void clear() {
        gs_uiBetSeatId = 0;
        gs_llMainMoney = gs_llPairMoney = 0;
    }
};

}  // namespace marovell
