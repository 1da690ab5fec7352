#pragma once

namespace marovell {

// What a desktop's keys do where no text is written. They answer an alert with what takes nothing from the player: its
// No, or its only button.
void pressReturn();

// Without an alert Escape is a tap on the X: on the uppermost button whose name begins with "close" and that a finger
// can reach. So it never does more than that button does. Where nothing is open it is the back key. It does nothing
// while a popup waits for one of its own buttons, or a screen is still coming.
void pressEscape();

}  // namespace marovell
