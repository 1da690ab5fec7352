#include "resources/text/CFontStrokeEffect.h"

#include <algorithm>

namespace marovell {

TextOutline CFontStrokeEffect::Make(Color color, double width) {
    const double stroke = std::min(width / 2, 1.0);
    return {.color = color, .width = stroke, .alpha = stroke * (2 - stroke)};  // as strong as two strokes
}

}  // namespace marovell
