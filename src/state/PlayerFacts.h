#pragma once

#include "platform/Owner.h"

namespace marovell {

// The level of the player who is signed in; 0 as long as it isn't known.
int playerLevel();

// Calls back whenever another player than the last one signs in, so that what is known of the last is forgotten.
void whenAccountChanges(Task forget);

}  // namespace marovell
