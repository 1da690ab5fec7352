#pragma once

#include <string>

#include "display/Button.h"
#include "display/TextField.h"
#include "display/Texture.h"

namespace marovell::gallery {

// Pictures to show things with, made here, so that the gallery needs no files. They are sharp at twice the usual size.
struct Box {
    double width, height;
    double radius = 8;
    Color top = 0x6455D6, bottom = 0x15124A;
    Color rim = 0xEFA52F;
    double rimWidth = 3;
};
TexturePtr texture(const Box& box);
TexturePtr cardTexture();
TexturePtr glowTexture();  // light that fades to all sides

enum class Paint { blue, green, red };
std::shared_ptr<Button> button(const std::string& label, double width, double height, Paint paint = Paint::blue);

// A line of text in the gallery's own style, and a part of a page with its title.
std::shared_ptr<TextField> caption(const std::string& text, double x, double y, double width = 300);
std::shared_ptr<Container> section(Container& page, const std::string& title, double x, double y);

template <class Kind>
std::shared_ptr<Kind> place(Container& parent, std::shared_ptr<Kind> node, double x, double y) {
    node->x(x);
    node->y(y);
    parent.add(node);
    return node;
}

}  // namespace marovell::gallery
