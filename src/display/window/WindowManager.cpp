#include "display/window/WindowManager.h"

#include <SDL.h>
#include <SDL_syswm.h>

#include <algorithm>
#include <memory>
#include <span>

namespace marovell {

bool canFillScreen(SDL_Window* window) {
    SDL_SysWMinfo system;
    SDL_VERSION(&system.version);
    if (!SDL_GetWindowWMInfo(window, &system) || system.subsystem != SDL_SYSWM_X11) return true;

    ::Display* const display = system.info.x11.display;
    XWindowAttributes root{};
    XGetWindowAttributes(display, DefaultRootWindow(display), &root);
    const bool isManaged = root.all_event_masks & SubstructureRedirectMask;

    int count = 0;
    const std::unique_ptr<Atom, int (*)(void*)> names(XListProperties(display, DefaultRootWindow(display), &count),
                                                      XFree);
    const std::span known(names.get(), std::size_t(count));
    const bool tellsWhatItCan = std::ranges::find(known, XInternAtom(display, "_NET_SUPPORTED", False)) != known.end();
    return isManaged && tellsWhatItCan;
}

}  // namespace marovell
