#pragma once

#include <cstdint>
#include <string>

#include "base/BigInt.h"

namespace marovell {

// What a player has chosen on one seat when the dealer shows an ace: insurance, even money, or neither.
struct SInsuranceResult {
    std::uint32_t gs_uiBetSeatId = 0;
    std::string gs_strPlayerId;
    std::uint32_t gs_uiBetPlayerSeatId = 0;
    std::uint32_t gs_uiSelectedButton = 0;
    BigInt gs_llBetMoney;  // the stake of an insurance
    BigInt gs_llChangedMoney;
};

}  // namespace marovell
