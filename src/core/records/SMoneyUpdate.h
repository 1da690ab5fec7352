#pragma once

#include "base/BigInt.h"

namespace marovell {

// The player's chips have changed: the body of MAIN_REFRESH_MYMONEY.
struct SMoneyUpdate {
    BigInt updatemoney;  // by how much
    bool effectshow = true;
};

}  // namespace marovell
