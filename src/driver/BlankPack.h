#pragma once

#include "platform/storage/MemoryFiles.h"

namespace marovell {

// The files of the program, with blank pictures and sounds. The game measures pictures by their descriptions, so nobody
// notices who doesn't look or listen.
decltype(MemoryFiles::delivered) blankPack();

}  // namespace marovell
