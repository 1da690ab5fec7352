#pragma once

#include "base/BigInt.h"

namespace marovell {

// What a game asks of its player.
enum class Demand { buyIn, leastBet };

// The player wants a game that takes so many chips. If he is short of them, the store opens instead and says so.
bool affordsOrShops(const BigInt& chips, Demand demand = Demand::buyIn);
void shopFor(const BigInt& chips, Demand demand);  // he is
bool isStillShort();                               // of the chips for which he was last sent to the store

}  // namespace marovell
