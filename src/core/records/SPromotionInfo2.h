#pragma once

#include <string>

#include "base/BigInt.h"

namespace marovell {

// A promotion that the platform server grants the player.
struct SPromotionInfo2 {
    std::string gs_strKey;
    int gs_iValue1 = 0;
    int gs_iValue2 = 0;
    BigInt gs_llMoney;

    void clear() { *this = {}; }
};

}  // namespace marovell
