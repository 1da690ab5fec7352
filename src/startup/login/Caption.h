#pragma once

#include "display/Button.h"

namespace marovell {

// The words on a button of the sign-in screen or of its notices.
struct Caption {
    int text;
    double size;
    Color outline;    // the button's darkest tone
    Point offCentre;  // from the middle of the button's picture
};

void addCaption(Button& button, const Caption& caption);

}  // namespace marovell
