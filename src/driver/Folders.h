#pragma once

namespace marovell {

// Where this build finds the resource pack and the scripts.
extern const char* const packFolder;
extern const char* const scriptsFolder;

}  // namespace marovell
