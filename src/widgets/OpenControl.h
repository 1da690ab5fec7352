#pragma once

#include "display/Node.h"

namespace marovell {

// Whether a button, or whatever else can be tapped, takes touches. It is dark while it takes none, so that nobody taps
// it in vain.
inline void openControl(Node& control, bool isOpen) {
    constexpr Color dark = 0x6A6A6A;
    control.touchable(isOpen);
    control.tint(isOpen ? white : dark);
}

}  // namespace marovell
