#pragma once

#include <SDL.h>

#include <cstdlib>

// Include this in one file of a test program that opens windows.

extern "C" const char* __lsan_default_suppressions() {
    return "leak:swrast_dri.so\nleak:libEGL\nleak:libgallium\n";
}

namespace marovell {

// From now on windows are drawn, but not shown.
inline void drawWithoutScreen() {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    // The graphics driver stays loaded to the end: it leaks, and only so it can be named above.
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    SDL_GL_LoadLibrary(nullptr);
}

}  // namespace marovell
