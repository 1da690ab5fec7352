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

bool isDestroyed(SDL_Window* window, const SDL_Event& event) {
    if (event.type != SDL_SYSWMEVENT || event.syswm.msg->subsystem != SDL_SYSWM_X11) return false;
    const XEvent& news = event.syswm.msg->msg.x11.event;
    SDL_SysWMinfo system;
    SDL_VERSION(&system.version);
    return news.type == DestroyNotify && SDL_GetWindowWMInfo(window, &system) &&
           news.xdestroywindow.window == system.info.x11.window;
}

}  // namespace marovell
