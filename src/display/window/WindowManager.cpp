/*
 * Asks and tells the X11 window manager what SDL leaves out. Each function first looks up the
 * window's X11 identity through onX11(); where there is none, the window counts as able to fill
 * the screen and as not destroyed, and SDL's own raising must do.
 */
#include "display/window/WindowManager.h"

#include <SDL.h>
#include <SDL_syswm.h>

#include <algorithm>
#include <memory>
#include <optional>
#include <span>

namespace marovell {

// What X11 knows the window by; nothing on another system.
static std::optional<SDL_SysWMinfo> onX11(SDL_Window* window) {
    SDL_SysWMinfo system;
    // SDL reads the version before it fills in the rest, and refuses if it isn't set.
    SDL_VERSION(&system.version);
    if (!SDL_GetWindowWMInfo(window, &system) || system.subsystem != SDL_SYSWM_X11) return {};
    return system;
}

bool canFillScreen(SDL_Window* window) {
    const auto system = onX11(window);
    if (!system) return true;

    ::Display* const display = system->info.x11.display;
    XWindowAttributes root{};
    XGetWindowAttributes(display, DefaultRootWindow(display), &root);
    // X11 lets only one program at a time redirect the root's children, and that is the window
    // manager.
    const bool isManaged = root.all_event_masks & SubstructureRedirectMask;

    int count = 0;
    // The list may be null. Then count is 0, the span is empty and XFree isn't called.
    const std::unique_ptr<Atom, int (*)(void*)> names(XListProperties(display, DefaultRootWindow(display), &count),
                                                      XFree);
    const std::span known(names.get(), std::size_t(count));
    const bool tellsWhatItCan = std::ranges::find(known, XInternAtom(display, "_NET_SUPPORTED", False)) != known.end();
    return isManaged && tellsWhatItCan;
}

bool isDestroyed(SDL_Window* window, const SDL_Event& event) {
    if (event.type != SDL_SYSWMEVENT || event.syswm.msg->subsystem != SDL_SYSWM_X11) return false;
    const XEvent& news = event.syswm.msg->msg.x11.event;
    const auto system = onX11(window);
    // Other windows' ends can be told here too, so the identity decides.
    return news.type == DestroyNotify && system && news.xdestroywindow.window == system->info.x11.window;
}

// SDL leaves a minimised window where it is, and asks as a program that may not disturb the player.
void bringToFront(SDL_Window* window) {
    SDL_RaiseWindow(window);
    const auto system = onX11(window);
    if (!system) return;

    constexpr long askedByPlayer = 2;
    ::Display* const display = system->info.x11.display;
    XEvent request{};
    request.xclient.type = ClientMessage;
    request.xclient.window = system->info.x11.window;
    request.xclient.message_type = XInternAtom(display, "_NET_ACTIVE_WINDOW", False);
    request.xclient.format = 32;
    // Window managers may refuse a request that doesn't come from the player.
    request.xclient.data.l[0] = askedByPlayer;
    XSendEvent(display, DefaultRootWindow(display), False, SubstructureRedirectMask | SubstructureNotifyMask, &request);
    // Otherwise the request could wait in Xlib's buffer.
    XFlush(display);
}

}  // namespace marovell
