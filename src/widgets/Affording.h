#pragma once

#include "base/BigInt.h"

namespace marovell {

// The player wants a game that takes so many chips. If he is short of them, the store opens instead.
bool affordsOrShops(const BigInt& chips);

}  // namespace marovell
