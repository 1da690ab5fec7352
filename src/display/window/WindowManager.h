#pragma once

struct SDL_Window;
union SDL_Event;

namespace marovell {

// Whether this window can fill the screen. On X11 that is done by the window manager, a program that may be missing or
// too old for it.
bool canFillScreen(SDL_Window* window);

// Whether this tells that another program has destroyed the window, as any can on X11. SDL must tell of such events.
bool isDestroyed(SDL_Window* window, const SDL_Event& event);

}  // namespace marovell
