#pragma once

namespace marovell {

class Button;

// What a desktop's keys do where no text is written. Both answer a question with what takes nothing from the player,
// and a notice with its only button.
void pressReturn();

// Else Escape is a tap on the X: on the uppermost button whose name begins with "close" and that a finger can reach. So
// it never does more than that button does. Where nothing is open it is the back key. It does nothing while a popup
// waits for one of its own buttons, or a screen is still coming.
void pressEscape();

bool isNoOrX(const Button& button);

}  // namespace marovell
