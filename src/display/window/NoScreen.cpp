#include "display/window/NoScreen.h"

#include <SDL.h>

// The leak checker asks for this: the graphics driver keeps what it made until the program ends.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:swrast_dri.so\nleak:libEGL\nleak:libgallium\n";
}

namespace marovell {

void drawWithoutScreen() {
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");  // else Ctrl+C is only a wish to close the window
    // The driver stays loaded to the end, since only so it can be named above.
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    SDL_GL_LoadLibrary(nullptr);
}

}  // namespace marovell
