#pragma once

#include <cstdint>
#include <string>

#include "base/BigInt.h"

namespace marovell {

// A bet that is settled before the end of the game: a pair bet, or a blackjack.
struct SIntermediateResult {
    std::string gs_strBetPlayerId;
    std::uint32_t gs_uiBetPlayerSeatId = 0;
    std::uint32_t gs_uiBetSeatId = 0;
    double gs_nTypeMegaTMEvent = 0;  // SBlackjackDefine::MEGATOURNAMENT_..., or 0
    BigInt gs_llChangedMoney;        // below zero when it is lost
};

}  // namespace marovell
