/*
 * Builds quads, with their place as floats and their part of the page in steps that fit 16 bits.
 */
#include "display/drawing/Patch.h"

#include <algorithm>
#include <cmath>

#include "display/drawing/Page.h"

namespace marovell {

// Rounds to the nearest step and keeps it within the page and 16 bits, so a negative pixel becomes
// 0 instead of wrapping round.
static std::uint16_t inSteps(double pixel, int size) {
    return std::uint16_t(
        std::clamp(std::lround(pixel * Patch::steps), 0L, std::min(long(size) * Patch::steps, 65535L)));
}

Patch::Patch(const Rect& place, Ink color)
    : left(float(place.x)),
      top(float(place.y)),
      right(float(place.right())),
      bottom(float(place.bottom())),
      ink(color) {}

Patch::Patch(const Page& picture, const Rect& pixels, const Rect& place, Ink color) : Patch(place, color) {
    page = &picture;
    pageLeft = inSteps(pixels.x, picture.width());
    pageTop = inSteps(pixels.y, picture.height());
    pageRight = inSteps(pixels.right(), picture.width());
    pageBottom = inSteps(pixels.bottom(), picture.height());
}

}  // namespace marovell
