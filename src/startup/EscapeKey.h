#pragma once

namespace marovell {

// A desktop's Escape key is a tap on the X: on the uppermost button shown whose name begins with "close", if a finger
// could reach it. So it never does more than that button does. Where there is none, it is the back key, unless a popup
// or an alert waits for one of its own buttons.
void pressEscape();

}  // namespace marovell
