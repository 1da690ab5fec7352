#pragma once

#include <map>

#include "display/Geometry.h"

union SDL_Event;
struct SDL_KeyboardEvent;

namespace marovell {

class TextEntry;
struct Viewport;

// Leads what the player does in a window to where it belongs: mouse and fingers to the stages, the native one first,
// and keys to the text entry in which the player writes.
class WindowInput {
public:
    // `pixels` is how many there are to one of the desktop's units, in which the mouse is measured.
    void handle(const SDL_Event& event, const Viewport& view, double pixels);

    // Brings the system's keyboard for as long as there is an entry to write in.
    void followEntry(const Viewport& view, double pixels);

private:
    void began(int finger, Point place);
    void moved(int finger, Point place);
    void ended(int finger, Point place);
    void hover(Point place);
    void wheel(double steps);
    void press(const SDL_KeyboardEvent& key);
    int number(long long finger);

    std::map<long long, int> m_fingers;  // the system's numbers, and ours, which begin behind the mouse
    Point m_mouse{-1, -1};
    bool m_writing = false;
};

}  // namespace marovell
