#pragma once

#include <cstdint>

#include "display/Color.h"
#include "display/Geometry.h"

namespace marovell {

class Page;
enum class Blend : std::uint8_t;

// A rectangle of a page, stretched over a rectangle of a node's own space. Whatever a node shows is made of these.
struct Patch {
    // Places on a page are counted in steps of a part of a pixel. They reach so many pixels far.
    static constexpr int steps = 8, reach = 65536 / steps;
    static constexpr std::uint16_t plain = steps;  // where the TileCache is white

    // A plain colour.
    Patch(const Rect& place, Ink color);
    // A part of a page, in pixels.
    Patch(const Page& picture, const Rect& pixels, const Rect& place, Ink color = {});

    const Page* page = nullptr;  // whoever paints with it keeps it alive; nothing for a plain colour, or once it is cut
    float left, top, right, bottom;
    std::uint16_t pageLeft = plain, pageTop = plain, pageRight = plain, pageBottom = plain;
    Ink ink;
    Blend blend = Blend();  // when it has one of its own
};

}  // namespace marovell
