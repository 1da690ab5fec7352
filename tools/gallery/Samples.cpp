/*
 * Makes the parts that the pages share: textures, buttons, captions and titled sections. Pictures
 * are drawn in code at a fixed density, either as rounded plates by texture() or pixel by pixel
 * for the glow. button() and section() build on texture() and caption(), so a change to those two
 * is seen on nearly every page.
 */
#include "tools/gallery/Samples.h"

#include <cmath>

#include "display/Plate.h"
#include "display/drawing/Page.h"

namespace marovell::gallery {

// Pixels to a unit of the stage, for drawing and for the Texture alike; the glow's 200 pixels make
// 100 units.
constexpr int density = 2;

// The rim is a full plate in its own colour with a smaller one above it. A card of 72 by 100,
// radius 8 and rim 4 gets an inner plate of 64 by 92 with radius 4. A rim wider than the radius
// gives square inner corners instead of a negative radius.
TexturePtr texture(const Box& box) {
    const double rim = box.rimWidth;
    return drawPlates(box.width, box.height,
                      {{{0, 0, box.width, box.height}, box.radius, Ink(box.rim)},
                       {{rim, rim, box.width - 2 * rim, box.height - 2 * rim},
                        std::max(box.radius - rim, 0.0),
                        Ink(box.top),
                        Ink(box.bottom)}},
                      density);
}

TexturePtr cardTexture() {
    return texture({72, 100, 8, 0xFFFFFF, 0xE8D9B0, 0xDB2A3C, 4});
}

TexturePtr glowTexture() {
    constexpr int size = 100 * density;
    Pixels pixels(size, size);
    for (int y = 0; y < size; ++y) {
        for (int x = 0; x < size; ++x) {
            // Measured from the middle of each pixel and 1 at the edge of the circle. The corners
            // go beyond 1 and are held at alpha 0 below.
            const double distance = std::hypot(x + 0.5 - size / 2.0, y + 0.5 - size / 2.0) / (size / 2.0);
            const double alpha = std::pow(std::max(1 - distance, 0.0), 2);
            const double parts[] = {255, 222, 122, 255};
            // The colours are multiplied by alpha as well: halfway out alpha is 0.25, and the
            // pixel becomes 64, 56, 31, 64.
            for (int i = 0; i < 4; ++i) pixels.at(x, y)[i] = std::uint8_t(std::lround(parts[i] * alpha));
        }
    }
    return std::make_shared<Texture>(std::make_shared<marovell::Page>(std::move(pixels)), density);
}

std::shared_ptr<Button> button(const std::string& label, double width, double height, Paint paint) {
    // Indexed by Paint, so the pairs must keep the order of that enum and cover all its values.
    constexpr std::pair<Color, Color> paints[] = {{0x3FA9FF, 0x0E3FA6}, {0x8EDB3E, 0x126B2B}, {0xFF6B57, 0x8E1030}};
    const auto [light, dark] = paints[int(paint)];
    // Grows with the button up to a limit: a height of 32 gives about 10.7, and from 48 on it is
    // 16. The label's size is held in the same way, at 22.
    const double radius = std::min(height / 3, 16.0);
    const auto made = std::make_shared<Button>(texture({width, height, radius, light, dark}),
                                               texture({width, height, radius, dark, light}));
    made->label().text(label);
    made->label().font("nanumgothicbold");
    made->label().size(std::min(height / 2, 22.0));
    made->label().color(0xFFF4D6);
    made->label().outline(TextOutline{.color = dark, .width = 2});
    return made;
}

std::shared_ptr<TextField> caption(const std::string& text, double x, double y, double width) {
    auto made = std::make_shared<TextField>(width, 20, text, "nanumgothic", 14, 0xC9C2F0);
    made->x(x);
    made->y(y);
    // Keeps a caption from taking touches meant for what lies beneath it.
    made->touchable(false);
    return made;
}

std::shared_ptr<Container> section(Container& page, const std::string& title, double x, double y) {
    const auto made = std::make_shared<Container>();
    // The title lies above the section's origin, so callers place their samples from 0, 0 and the
    // x and y they give are those of the content. A section at y 90 has its title at 62.
    const auto head = caption(title, 0, -28);
    head->size(18);
    head->color(0xFFF4D6);
    head->autoSize(AutoSize::sideways);
    made->add(head);
    return place(page, made, x, y);
}

}  // namespace marovell::gallery
