#pragma once

#include <string>
#include <vector>

#include "platform/reader/Pixels.h"

namespace marovell::pack {

struct Box {
    int x = 0, y = 0, width = 0, height = 0;
};

// The smallest part of a picture that holds all that can be seen and `step` transparent pixels around it, which
// may lie outside of the picture. Its numbers can be divided by `step`.
Box visiblePart(const Pixels& picture, int step);

// The sides, such as "top", at which the edge of a picture cuts off a light that fades. `scale` pixels make a stage
// unit.
std::vector<std::string> sidesCutOff(const Pixels& picture, int scale);

// Finds a place for each box on a page that is as small as possible; their x and y are set. Returns the page's size, or
// one of 0 when they don't fit on one with this longest side.
Box arrange(std::vector<Box>& boxes, int longestSide);

// Copies a part of a picture to its place on a page. What lies outside of the picture stays transparent.
void paste(Pixels& page, const Box& place, const Pixels& picture, const Box& part);

}  // namespace marovell::pack
