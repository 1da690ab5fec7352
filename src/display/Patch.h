#pragma once

#include <cstdint>

#include "display/Color.h"
#include "display/Geometry.h"

namespace marovell {

class Page;

// A rectangle of a page, stretched over a rectangle of a node's own space. Whatever a node shows is made of these.
struct Patch {
    // A place on a page is a fraction of its size; 1 is written as `whole`, which keeps whole pixels exact.
    static constexpr int whole = 32768;
    static constexpr std::uint16_t noPicture = 65535;

    // A plain colour.
    Patch(const Rect& place, Ink color);
    // A part of a page, in pixels.
    Patch(const Page& picture, const Rect& pixels, const Rect& place, Ink color = {});

    const Page* page = nullptr;  // whoever paints with it keeps it alive; nothing for a plain colour
    float left, top, right, bottom;
    std::uint16_t pageLeft = noPicture, pageTop = noPicture, pageRight = noPicture, pageBottom = noPicture;
    Ink ink;
};

}  // namespace marovell
