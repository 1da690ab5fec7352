#pragma once

#include "base/BigInt.h"
#include "protocol/Int64.h"

namespace marovell {

// Amounts pass between messages and records as decimal text.
inline BigInt fromWire(const Int64& amount) {
    return amount.gs_strNumber();
}
inline Int64 toWire(const BigInt& amount) {
    return amount.gs_strNumber();
}

}  // namespace marovell
