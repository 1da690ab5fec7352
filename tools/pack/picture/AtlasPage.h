#pragma once

#include <vector>

#include "platform/reader/Pixels.h"

namespace marovell::pack {

struct Box {
    int x = 0, y = 0, width = 0, height = 0;
};

// The smallest part of a picture that holds all that can be seen, with a transparent pixel around it where there is
// one. Its numbers can be divided by `step`, unless the picture's own border is in the way.
Box visiblePart(const Pixels& picture, int step);

// Finds a place for each box, with `gap` around it, on a page that is as small as possible; their x and y are set.
// Returns the page's size, or one of 0 when they don't fit on one with this longest side.
Box arrange(std::vector<Box>& boxes, int gap, int longestSide);

// Copies a part of a picture to a page. Its outermost pixels are repeated around it, so that what is drawn at its edge
// never mixes with a neighbour.
void paste(Pixels& page, int x, int y, const Pixels& picture, const Box& part, int edge);

}  // namespace marovell::pack
