#pragma once

#include "display/Geometry.h"

namespace marovell {

class Node;

// Hovering is what a mouse does without its button, and `left` tells a node that it no longer hovers there.
enum class TouchPhase { hover, left, began, moved, ended, wheel };

// What one finger or the mouse has just done.
struct TouchEvent {
    TouchPhase phase;
    int finger;        // tells fingers apart that are down together
    Point place;       // on the stage
    Node& target;      // the uppermost node under the finger; for `moved` and `ended` the one where the touch began
    double wheel = 0;  // steps of the mouse wheel, above 0 when it is turned away from the player

    bool isFinger() const { return phase >= TouchPhase::began && phase <= TouchPhase::ended; }

    // The place in the space of a node.
    Point in(const Node& node) const;

    // Whether the finger is on the node now, or on something in it, with nothing else above.
    bool on(const Node& node) const;
};

}  // namespace marovell
