#pragma once

struct SDL_Window;
union SDL_Event;

namespace marovell {

// Whether this window can fill the screen. On X11 that is done by the window manager, a program that may be missing or
// too old for it.
bool canFillScreen(SDL_Window* window);

// Whether this tells that another program has destroyed the window, as any can on X11. SDL must tell of such events.
bool isDestroyed(SDL_Window* window, const SDL_Event& event);

// Puts the window before those of all other programs, also when it is minimised, and gives it the keyboard.
void bringToFront(SDL_Window* window);

}  // namespace marovell
