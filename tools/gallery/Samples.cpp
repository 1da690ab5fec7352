#include "tools/gallery/Samples.h"

#include <cmath>

#include "display/Page.h"

namespace marovell::gallery {

constexpr int density = 2;

struct Paint {
    double red, green, blue;

    explicit Paint(Color color) : red(color >> 16 & 255), green(color >> 8 & 255), blue(color & 255) {}
    Paint mixed(const Paint& other, double part) const {
        Paint paint(*this);
        paint.red += (other.red - red) * part;
        paint.green += (other.green - green) * part;
        paint.blue += (other.blue - blue) * part;
        return paint;
    }
};

static void put(Pixels& pixels, int x, int y, const Paint& paint, double alpha) {
    std::uint8_t* pixel = pixels.at(x, y);
    const double parts[] = {paint.red, paint.green, paint.blue, 255};
    for (int i = 0; i < 4; ++i) pixel[i] = std::uint8_t(std::lround(parts[i] * alpha));
}

// With a transparent pixel on each side, which smooths its edges when it is turned.
static TexturePtr bordered(const Pixels& picture) {
    Pixels pixels(picture.width + 2, picture.height + 2);
    for (int y = 0; y < picture.height; ++y) std::copy_n(picture.at(0, y), 4 * picture.width, pixels.at(1, y + 1));
    const Rect all{0, 0, double(pixels.width), double(pixels.height)};
    return std::make_shared<Texture>(std::make_shared<marovell::Page>(std::move(pixels)), all, Point{-1, -1},
                                     picture.width, picture.height, density);
}

TexturePtr texture(const Box& box) {
    Pixels pixels(int(box.width * density), int(box.height * density));
    const double radius = box.radius * density, rim = box.rimWidth * density;
    for (int y = 0; y < pixels.height; ++y) {
        const Paint face = Paint(box.top).mixed(Paint(box.bottom), y / double(pixels.height));
        for (int x = 0; x < pixels.width; ++x) {
            // How far the pixel lies within the edge.
            const double fromSide = std::min(x, pixels.width - 1 - x) + 0.5;
            const double fromTop = std::min(y, pixels.height - 1 - y) + 0.5;
            const bool corner = fromSide < radius && fromTop < radius;
            const double depth =
                corner ? radius - std::hypot(radius - fromSide, radius - fromTop) : std::min(fromSide, fromTop);
            const double inside = std::clamp(depth - rim + 0.5, 0.0, 1.0);
            put(pixels, x, y, Paint(box.rim).mixed(face, inside), std::clamp(depth + 0.5, 0.0, 1.0));
        }
    }
    return bordered(pixels);
}

TexturePtr cardTexture() {
    return texture({72, 100, 8, 0xFFFFFF, 0xE8D9B0, 0xDB2A3C, 4});
}

TexturePtr glowTexture() {
    constexpr int size = 100 * density;
    Pixels pixels(size, size);
    for (int y = 0; y < size; ++y) {
        for (int x = 0; x < size; ++x) {
            const double distance = std::hypot(x + 0.5 - size / 2.0, y + 0.5 - size / 2.0) / (size / 2.0);
            put(pixels, x, y, Paint(0xFFDE7A), std::pow(std::max(1 - distance, 0.0), 2));
        }
    }
    return bordered(pixels);
}

std::shared_ptr<TextField> caption(const std::string& text, double x, double y, double width) {
    auto made = std::make_shared<TextField>(width, 20, text, "nanumgothic", 14, 0xC9C2F0);
    made->x(x);
    made->y(y);
    made->touchable(false);
    return made;
}

std::shared_ptr<Container> section(Container& page, const std::string& title, double x, double y) {
    const auto made = std::make_shared<Container>();
    const auto head = caption(title, 0, -28);
    head->size(18);
    head->color(0xFFF4D6);
    head->autoSize(AutoSize::sideways);
    made->add(head);
    return place(page, made, x, y);
}

}  // namespace marovell::gallery
