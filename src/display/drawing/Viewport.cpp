/*
 * Fits a rectangle into a window at the largest scale that keeps its shape, and centres it on
 * whole pixels.
 */
#include "display/drawing/Viewport.h"

#include <algorithm>
#include <cmath>

namespace marovell {

Viewport::Viewport(double width, double height, const Rect& whole) : windowWidth(width), windowHeight(height) {
    // For 100 by 100 in a window of 300 by 200 this is min(3, 2) = 2, which leaves 50 pixels on
    // either side.
    density = std::min(width / whole.width, height / whole.height);
    stage.width = std::round(whole.width * density);
    stage.height = std::round(whole.height * density);
    stage.x = std::floor((width - stage.width) / 2);
    stage.y = std::floor((height - stage.height) / 2);
}

}  // namespace marovell
