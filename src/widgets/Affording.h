#pragma once

#include "base/BigInt.h"

namespace marovell {

// What a game asks of its player, as the number of the text that names it.
enum class Demand { buyIn = 61, leastBet = 108 };

// The player wants a game that takes so many chips. If he is short of them, the store opens instead and says so.
bool affordsOrShops(const BigInt& chips, Demand demand = Demand::buyIn);

}  // namespace marovell
