/*
 * Turns SDL's events into calls on the current Display and the current Keyboard. handle() sorts
 * them by type: mouse and fingers are converted into places on the stage, while text and keys go
 * to the keyboard and the entry being written in. Both conversions rest on what measure() stored
 * last, so it must be called again whenever the window or its stage changes size. In the other
 * direction, followEntry() tells SDL whether somebody writes and where the caret is.
 */
#include "display/window/WindowInput.h"

#include <SDL.h>

#include "display/Display.h"
#include "display/FullScreen.h"
#include "display/Keyboard.h"
#include "display/NativeDialog.h"
#include "display/TextEntry.h"
#include "platform/Platform.h"
#include "platform/device/Device.h"

namespace marovell {

constexpr int linesOfANotch = 3;  // of the mouse wheel, as desktops scroll

void WindowInput::measure(const Viewport& view, double pixels) {
    m_view = view;
    m_pixels = pixels;
}

void WindowInput::handle(const SDL_Event& event) {
    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
        case SDL_MOUSEMOTION:
            mouse(event);
            break;
        case SDL_MOUSEWHEEL:
            // Event.wheel may tell fractions: half a notch makes 1.5 lines. A wheel that scrolls
            // the other way round reports the opposite sign, which is turned back here.
            Display::current().wheel(m_mouse, linesOfANotch * double(event.wheel.preciseY) *
                                                  (event.wheel.direction == SDL_MOUSEWHEEL_FLIPPED ? -1 : 1));
            break;
        case SDL_WINDOWEVENT:
            // Outside the window the mouse sends no more motion, so without this the last place
            // would stay hovered.
            if (event.window.event == SDL_WINDOWEVENT_LEAVE) Display::current().hover({-1, -1});
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            finger(event.tfinger);
            break;
        case SDL_TEXTINPUT:
            Keyboard::current().write(event.text.text);
            break;
        case SDL_TEXTEDITING:
            Keyboard::current().compose(event.edit.text);
            break;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            press(event.key);
            break;
        default:
            break;
    }
}

void WindowInput::mouse(const SDL_Event& event) {
    const bool moves = event.type == SDL_MOUSEMOTION;
    const Uint32 device = moves ? event.motion.which : event.button.which;
    // SDL also makes mouse events out of touches. They are dropped, as finger() has those already
    // and one touch would count twice.
    if (device == SDL_TOUCH_MOUSEID || (!moves && event.button.button != SDL_BUTTON_LEFT)) return;

    const Point place{double(moves ? event.motion.x : event.button.x), double(moves ? event.motion.y : event.button.y)};
    // With two pixels to a unit, a mouse at 100, 50 is at pixel 200, 100 before the view finds its
    // place on the stage. The place is kept for the wheel.
    m_mouse = m_view.toStage({place.x * m_pixels, place.y * m_pixels});
    Display& display = Display::current();
    if (event.type == SDL_MOUSEBUTTONDOWN) return display.began(Touches::mouse, m_mouse);
    if (event.type == SDL_MOUSEBUTTONUP) return display.ended(Touches::mouse, m_mouse);
    // Motion with the left button held is a drag; without it the mouse only hovers.
    const bool isDown = (event.motion.state & SDL_BUTTON_LMASK) != 0;
    isDown ? display.moved(Touches::mouse, m_mouse) : display.hover(m_mouse);
}

void WindowInput::finger(const SDL_TouchFingerEvent& event) {
    // SDL tells a finger's place as a fraction of the window, so m_pixels plays no part: 0.5 in a
    // window 1334 pixels wide is pixel 667.
    const Point place = m_view.toStage({event.x * m_view.windowWidth, event.y * m_view.windowHeight});
    const int finger = number(event.fingerId);
    Display& display = Display::current();
    if (event.type == SDL_FINGERDOWN) return display.began(finger, place);
    if (event.type == SDL_FINGERMOTION) return display.moved(finger, place);
    // The number becomes free for the next finger, while the local copy still tells the display
    // which touch has ended.
    m_fingers.erase(event.fingerId);
    display.ended(finger, place);
}

// Gives a new finger the lowest number that no other finger holds, and a known one the number it
// has. If the first and third numbers behind the mouse are taken, the next finger gets the second.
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
    // The last column must match exactly: C without the command key finds no meaning, and neither
    // does an arrow together with it.
    static constexpr Meaning meanings[] = {{SDLK_LEFT, Key::left, false},    {SDLK_RIGHT, Key::right, false},
                                           {SDLK_UP, Key::up, false},        {SDLK_DOWN, Key::down, false},
                                           {SDLK_HOME, Key::home, false},    {SDLK_END, Key::end, false},
                                           {SDLK_DELETE, Key::erase, false}, {SDLK_BACKSPACE, Key::backspace, false},
                                           {SDLK_RETURN, Key::enter, false}, {SDLK_KP_ENTER, Key::enter, false},
                                           {SDLK_TAB, Key::next, false},     {SDLK_a, Key::selectAll, true},
                                           {SDLK_c, Key::copy, true},        {SDLK_x, Key::cut, true},
                                           {SDLK_v, Key::paste, true}};

    const SDL_Keycode code = event.keysym.sym;
    if (event.type == SDL_KEYUP) {
        if (code == SDLK_ESCAPE) Keyboard::current().escape();
        // A native dialog gets the first chance to take the back key as a no; only when none does
        // is the device told.
        const bool isBack = code == SDLK_AC_BACK && !NativeDialog::answer(NativeDialog::Answer::no);
        if (isBack) World::current().platform().device.backPressed();
        return;
    }
    const bool command = event.keysym.mod & (KMOD_CTRL | KMOD_GUI);
    const auto meaning =
        std::ranges::find_if(meanings, [&](const Meaning& one) { return one.code == code && one.command == command; });
    // SDL sets this bit in the codes of keys that produce no character, such as arrows and F11.
    const bool isMeant = meaning != std::end(meanings), isLetter = !(code & SDLK_SCANCODE_MASK);
    // An input method that leaves a key to us tells only behind it what it has composed.
    Keyboard& keyboard = Keyboard::current();
    if (isMeant || isLetter) keyboard.settle();

    // Repeats are left out, or holding the key would switch back and forth.
    if (code == SDLK_F11 && !event.repeat) return FullScreen::current().request(!FullScreen::current().on());
    // The first press of enter goes to the keyboard as a whole; the repeats of a held key fall
    // through to the entry.
    if (isMeant && meaning->key == Key::enter && !event.repeat) return keyboard.enter();
    if (isMeant && keyboard.entry()) keyboard.entry()->press(meaning->key, event.keysym.mod & KMOD_SHIFT);
}

void WindowInput::followEntry() {
    const TextEntry* entry = Keyboard::current().entry();
    const bool writing = entry != nullptr;
    // SDL is told only when writing begins or ends, however often this is called.
    if (std::exchange(m_writing, writing) != writing) writing ? SDL_StartTextInput() : SDL_StopTextInput();
    if (!entry) return;
    const Rect caret = entry->caretOnStage();
    // The way back from mouse(): a stage at pixel 100 with a density of 2 puts a caret at 50 on
    // pixel 200, which is 100 units if each has two pixels.
    const auto inWindow = [this](double pixels) { return int(pixels / m_pixels); };
    const SDL_Rect box{inWindow(m_view.stage.x + caret.x * m_view.density),
                       inWindow(m_view.stage.y + caret.y * m_view.density),
                       std::max(1, inWindow(caret.width * m_view.density)), inWindow(caret.height * m_view.density)};
    // The system's input method shows its suggestions beside this box. A thin caret would round
    // down to no width, hence the least of 1 above.
    SDL_SetTextInputRect(&box);
}

}  // namespace marovell
