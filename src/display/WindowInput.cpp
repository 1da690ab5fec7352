/*
 * Turns SDL events into touches in stage units and into keys for the text entry in use. The native
 * stage lies on top: it is asked first about a new touch, the wheel and hovering, and the other
 * stage gets what met no node there. Moves and ends go to both. followEntry() works the other way
 * and tells SDL whether text is being written and where its caret is.
 */
#include "display/WindowInput.h"

#include <SDL.h>

#include "display/Display.h"
#include "display/Keyboard.h"
#include "display/TextEntry.h"
#include "display/Viewport.h"
#include "platform/Platform.h"
#include "platform/device/Device.h"

namespace marovell {

void WindowInput::handle(const SDL_Event& event, const Viewport& view, double pixels) {
    // `pixels` is the number of pixels to one unit of SDL's mouse places: with 2, a mouse at (100,
    // 50) is at pixel (200, 100).
    const auto mouse = [&](int x, int y) { return view.toStage({x * pixels, y * pixels}); };
    const auto finger = [&] {
        // SDL gives the place of a finger as a fraction of the window, from 0 to 1.
        return view.toStage({event.tfinger.x * view.windowWidth, event.tfinger.y * view.windowHeight});
    };
    TextEntry* entry = Keyboard::current().entry();
    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            // SDL also reports fingers as a mouse. Without this test such a touch would be told
            // twice, once as a finger and once as the mouse.
            if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) break;
            m_mouse = mouse(event.button.x, event.button.y);
            event.type == SDL_MOUSEBUTTONDOWN ? began(Touches::mouse, m_mouse) : ended(Touches::mouse, m_mouse);
            break;
        case SDL_MOUSEMOTION:
            if (event.motion.which == SDL_TOUCH_MOUSEID) break;
            m_mouse = mouse(event.motion.x, event.motion.y);
            event.motion.state& SDL_BUTTON_LMASK ? moved(Touches::mouse, m_mouse) : hover(m_mouse);
            break;
        case SDL_MOUSEWHEEL:
            // A flipped wheel reports its steps with the opposite sign, so they are turned back.
            // The event is placed where the mouse was last seen.
            wheel(double(event.wheel.preciseY) * (event.wheel.direction == SDL_MOUSEWHEEL_FLIPPED ? -1 : 1));
            break;
        case SDL_WINDOWEVENT:
            // A place above and to the left of the stage stands for no place at all: nodes that do
            // not reach there hear that the mouse has left.
            if (event.window.event == SDL_WINDOWEVENT_LEAVE) hover({-1, -1});
            break;
        case SDL_FINGERDOWN:
            began(number(event.tfinger.fingerId), finger());
            break;
        case SDL_FINGERMOTION:
            moved(number(event.tfinger.fingerId), finger());
            break;
        case SDL_FINGERUP:
            ended(number(event.tfinger.fingerId), finger());
            // Erased after the end is told, as number() would otherwise give the finger a new
            // number that nobody knows. From here on the number is free again.
            m_fingers.erase(event.tfinger.fingerId);
            break;
        case SDL_TEXTINPUT:
            if (entry) entry->write(event.text.text);
            break;
        case SDL_TEXTEDITING:
            if (entry) entry->compose(event.edit.text);
            break;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            press(event.key);
            break;
        default:
            break;
    }
}

void WindowInput::began(int finger, Point place) {
    Display& display = Display::current();
    if (!display.native().touches().began(finger, place)) display.stage().touches().began(finger, place);
}

void WindowInput::moved(int finger, Point place) {
    // Both can be told, since a stage where this finger did not begin has no path for it and does
    // nothing.
    Display::current().native().touches().moved(finger, place);
    Display::current().stage().touches().moved(finger, place);
}

void WindowInput::ended(int finger, Point place) {
    Display::current().native().touches().ended(finger, place);
    Display::current().stage().touches().ended(finger, place);
}

void WindowInput::hover(Point place) {
    const bool met = Display::current().native().touches().hover(place);
    // If the native stage has met a node, the mouse counts as gone from the stage below, so
    // nothing stays hovered under it.
    Display::current().stage().touches().hover(met ? Point{-1, -1} : place);
}

void WindowInput::wheel(double steps) {
    Display& display = Display::current();
    if (!display.native().touches().wheel(m_mouse, steps)) display.stage().touches().wheel(m_mouse, steps);
}

// Gives SDL's long finger ids small numbers, from 1 as 0 is the mouse. If 1 and 2 are down and 1
// is lifted, the next finger gets 1 while the other stays 2.
int WindowInput::number(long long finger) {
    const auto known = m_fingers.find(finger);
    if (known != m_fingers.end()) return known->second;
    int free = Touches::mouse + 1;
    const auto taken = [this](int number) {
        return std::any_of(m_fingers.begin(), m_fingers.end(),
                           [number](const auto& other) { return other.second == number; });
    };
    while (taken(free)) ++free;
    return m_fingers[finger] = free;
}

void WindowInput::press(const SDL_KeyboardEvent& event) {
    struct Meaning {
        SDL_Keycode code;
        Key key;
        bool command;  // with the control key, or the command key of a Mac
    };
    static constexpr Meaning meanings[] = {{SDLK_LEFT, Key::left, false},    {SDLK_RIGHT, Key::right, false},
                                           {SDLK_UP, Key::up, false},        {SDLK_DOWN, Key::down, false},
                                           {SDLK_HOME, Key::home, false},    {SDLK_END, Key::end, false},
                                           {SDLK_DELETE, Key::erase, false}, {SDLK_BACKSPACE, Key::backspace, false},
                                           {SDLK_RETURN, Key::enter, false}, {SDLK_KP_ENTER, Key::enter, false},
                                           {SDLK_a, Key::selectAll, true},   {SDLK_c, Key::copy, true},
                                           {SDLK_x, Key::cut, true},         {SDLK_v, Key::paste, true}};

    const SDL_Keycode code = event.keysym.sym;
    if (event.type == SDL_KEYUP) {
        // Acts on release, because a key that is held down repeats its press but not its release.
        if (code == SDLK_AC_BACK || code == SDLK_ESCAPE) World::current().platform().device.backPressed();
        return;
    }
    const bool command = event.keysym.mod & (KMOD_CTRL | KMOD_GUI);
    for (const Meaning& meaning : meanings) {
        TextEntry* entry = Keyboard::current().entry();
        // The command state must match exactly: a plain C is no copy and arrives as text input
        // instead, and an arrow key with control does nothing.
        if (entry && meaning.code == code && meaning.command == command) {
            entry->press(meaning.key, event.keysym.mod & KMOD_SHIFT);
            return;
        }
    }
}

void WindowInput::followEntry(const Viewport& view, double pixels) {
    const TextEntry* entry = Keyboard::current().entry();
    const bool writing = entry != nullptr;
    // SDL is called just when writing starts or stops, so this can be called over and over.
    if (std::exchange(m_writing, writing) != writing) writing ? SDL_StartTextInput() : SDL_StopTextInput();
    if (!entry) return;
    const Rect caret = entry->caretOnStage();
    const auto inWindow = [&](double units) { return int(units * view.density / pixels); };
    // Tells the system's input method where to put its own window. With density 3, `pixels` 2 and
    // the stage at pixel 30, a caret at 40 comes to 15 + 60 = 75. The caret has no width of its
    // own, so the box gets at least 1.
    const SDL_Rect box{int(view.stage.x / pixels) + inWindow(caret.x), int(view.stage.y / pixels) + inWindow(caret.y),
                       std::max(1, inWindow(caret.width)), inWindow(caret.height)};
    SDL_SetTextInputRect(&box);
}

}  // namespace marovell
