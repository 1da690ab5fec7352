#pragma once

#include <initializer_list>

#include "display/Texture.h"

namespace marovell {

// A box with round corners, in a colour that runs from top to bottom.
struct Plate {
    Rect place;
    double radius = 0;
    Ink top, bottom = top;
};

// Draws plates one upon another: for what must look well before any pictures are loaded. Density as in Texture.
TexturePtr drawPlates(double width, double height, std::initializer_list<Plate> plates, int density);

}  // namespace marovell
