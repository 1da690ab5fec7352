#pragma once

#include "Hurn/UserManager/UpdatePotNotiInfo.h"
#include "base/BigInt.h"

namespace marovell {

// How much of a change of the player's chips is to be shown at once. The rest is shown by those who pay it out, such as
// the screen of a bonus, or the table after a hand.
struct MoneyPush {
    static BigInt atTable(const Hurn::UserManager::UpdatePotNotiInfo& push);
    static BigInt awayFromTable(const Hurn::UserManager::UpdatePotNotiInfo& push);
};

}  // namespace marovell
