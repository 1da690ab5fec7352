#pragma once

#include "platform/Owner.h"

namespace marovell {

class BigInt;

// The level of the player who is signed in; 0 as long as it isn't known.
int playerLevel();

// He sits at a tournament that he has paid for, and his place in it is still open. The tutorial's is free.
bool hasEntryAtStake();

// How far somebody is into his level, from 0 to 100.
int levelPercent(const BigInt& experience, const BigInt& levelBegins, const BigInt& levelEnds);

// Calls back whenever another player than the last one signs in, so that what is known of the last is forgotten.
void whenAccountChanges(Task forget);

}  // namespace marovell
