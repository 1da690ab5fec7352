#pragma once

#include <map>

#include "display/drawing/Viewport.h"

union SDL_Event;
struct SDL_KeyboardEvent;
struct SDL_TouchFingerEvent;

namespace marovell {

class TextEntry;

// Leads what the player does in a window to where it belongs: mouse and fingers to the stages, the native one first,
// and keys to the text entry in which the player writes.
class WindowInput {
public:
    // Where the stage lies in the window, and how many pixels there are to one of the desktop's units, in which the
    // mouse is measured.
    void measure(const Viewport& view, double pixels);

    void handle(const SDL_Event& event);

    // Brings the system's keyboard for as long as there is an entry to write in.
    void followEntry();

private:
    void mouse(const SDL_Event& event);
    void finger(const SDL_TouchFingerEvent& event);
    void press(const SDL_KeyboardEvent& key);
    int number(long long finger);

    Viewport m_view;
    double m_pixels = 1;
    std::map<long long, int> m_fingers;  // the system's numbers, and ours, which begin behind the mouse
    Point m_mouse{-1, -1};
    bool m_writing = false;
};

}  // namespace marovell
