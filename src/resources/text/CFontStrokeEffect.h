#pragma once

#include "display/TextField.h"

namespace marovell {

// Makes the thin line around the letters of a text that lies on a picture: text.outline(CFontStrokeEffect::Make(2, 1)).
struct CFontStrokeEffect {
    static TextOutline Make(Color color, double width);
};

}  // namespace marovell
