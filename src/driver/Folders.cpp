/*
 * Both folders are fixed when the program is compiled, through macros.
 */
#include "driver/Folders.h"

namespace marovell {

const char* const packFolder = MAROVELL_PACK;
const char* const scriptsFolder = MAROVELL_SCRIPTS;

}  // namespace marovell
