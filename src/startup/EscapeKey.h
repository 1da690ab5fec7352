#pragma once

namespace marovell {

// A desktop's Escape key is a tap on the X: on the uppermost button whose name begins with "close" and that a finger
// can reach. So it never does more than that button does. Where nothing is open it is the back key. It does nothing
// while a popup or an alert waits for one of its own buttons, or a screen is still coming.
void pressEscape();

}  // namespace marovell
