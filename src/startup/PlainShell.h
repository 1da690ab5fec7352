#pragma once

#include "startup/Shell.h"

namespace marovell {

// Stands in for the game until that is there: an empty room with a button to sign out.
ShellFactory plainShell();

}  // namespace marovell
