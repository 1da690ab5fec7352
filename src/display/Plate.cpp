/*
 * Draws boxes with round corners into pixels by plain arithmetic and wraps the result as a
 * texture. drawPlates() makes the picture and has draw() lay each plate over those before it,
 * while coverage() smooths the edges.
 */
#include "display/Plate.h"

#include <algorithm>
#include <cmath>

#include "display/drawing/Page.h"

namespace marovell {

// How much of a pixel lies in a box with round corners. The pixel is given by its middle.
static double coverage(const Rect& box, double radius, double x, double y) {
    const double fromSide = std::min(x - box.x, box.right() - x);
    const double fromTop = std::min(y - box.y, box.bottom() - y);
    const bool corner = fromSide < radius && fromTop < radius;
    // How far the pixel's middle lies inside the edge, negative when outside. With radius 10, a
    // pixel 3 from both sides has a depth of 10 - 9.9 = 0.1 and is covered by 0.6.
    const double depth =
        corner ? radius - std::hypot(radius - fromSide, radius - fromTop) : std::min(fromSide, fromTop);
    return std::clamp(depth + 0.5, 0.0, 1.0);
}

static void draw(const Plate& plate, Pixels& pixels, int margin, double density) {
    const Rect box{plate.place.x * density + margin, plate.place.y * density + margin, plate.place.width * density,
                   plate.place.height * density};
    for (int y = 0; y < pixels.height; ++y) {
        // Clamped, so that rows above and below the box take the colour of the nearer end.
        const double down = std::clamp((y + 0.5 - box.y) / box.height, 0.0, 1.0);
        const auto mixed = [down](int top, int bottom) { return top + (bottom - top) * down; };
        const double alpha = mixed(plate.top.alpha, plate.bottom.alpha) / 255;
        const double color[] = {mixed(plate.top.red, plate.bottom.red), mixed(plate.top.green, plate.bottom.green),
                                mixed(plate.top.blue, plate.bottom.blue), 255};
        for (int x = 0; x < pixels.width; ++x) {
            const double part = alpha * coverage(box, plate.radius * density, x + 0.5, y + 0.5);
            std::uint8_t* pixel = pixels.at(x, y);
            // Colours are stored multiplied by alpha, as the renderer blends them: white with a
            // part of 0.5 over nothing gives 128 in all four bytes.
            for (int i = 0; i < 4; ++i) pixel[i] = std::uint8_t(color[i] * part + pixel[i] * (1 - part) + 0.5);
        }
    }
}

TexturePtr drawPlates(double width, double height, std::initializer_list<Plate> plates, int density) {
    constexpr int margin = 1;  // for smooth edges when it is turned
    const double pixelWidth = std::ceil(width * density), pixelHeight = std::ceil(height * density);
    // A width of 10.5 at density 2 takes 21 pixels, and 23 with a margin on both sides.
    Pixels pixels(int(pixelWidth) + 2 * margin, int(pixelHeight) + 2 * margin);
    for (const Plate& plate : plates) draw(plate, pixels, margin, density);
    const Rect all{0, 0, double(pixels.width), double(pixels.height)};
    return std::make_shared<Texture>(std::make_shared<Page>(std::move(pixels)), all, Point{-margin, -margin},
                                     pixelWidth, pixelHeight, density);
}

}  // namespace marovell
