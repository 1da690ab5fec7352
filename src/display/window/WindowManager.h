#pragma once

struct SDL_Window;

namespace marovell {

// Whether this window can fill the screen. On X11 that is done by the window manager, a program that may be missing or
// too old for it.
bool canFillScreen(SDL_Window* window);

}  // namespace marovell
