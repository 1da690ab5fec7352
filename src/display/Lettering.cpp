/*
 * Looks a lettering up by name in a fixed table and sets font, colour, shadow, outline and glow of
 * a text from it. The edges follow the text's size at the time of the call, so the size has to be
 * set before.
 */
#include "display/Lettering.h"

#include <stdexcept>

#include "display/TextField.h"

namespace marovell {
namespace {

struct Lettering {
    std::string_view name;
    Color dark;  // of shadow and outline
    bool isOutlined = true;
    Color colour = 0xFFF4D6;
    const char* font = "nanumgothicbold";
    std::optional<Color> light = {};  // around the letters
};

// An entry with just a name and a dark colour gets the defaults: outlined, bold, cream and without
// glow.
constexpr Lettering letterings[] = {
    {"plain", 0x0A0A24, false}, {"thin", 0x0A0A24, false, 0xFFF4D6, "nanumgothic"},
    {"title", 0x1D0B33},        {"money", 0x5B2406, true, 0xFFEA79},
    {"Blue", 0x08205C},         {"Green", 0x06391A},
    {"Red", 0x4A0719},          {"Gold", 0x5B2406},
    {"Purple", 0x3A0F52},       {"neon", 0x0A0A24, false, 0xFFF4D6, "nanumgothicbold", 0xBFE0FF},
};

}  // namespace

void letter(TextField& text, std::string_view lettering) {
    const auto found = std::ranges::find(letterings, lettering, &Lettering::name);
    if (found == std::end(letterings)) {
        throw std::invalid_argument("there is no lettering " + std::string(lettering) + " for " + text.name());
    }
    // Size 39 gives an edge of 3, while 13 would give 1 and is raised to 1.5. The shadow's
    // distance stops at 2.
    const double edge = std::max(text.size() / 13, 1.5);
    text.font(found->font);
    text.color(found->colour);
    text.shadow(TextShadow{.color = found->dark, .distance = std::min(edge, 2.0), .angle = std::numbers::pi / 2});
    // Outline and glow are set even when there are none, so that those of an earlier lettering
    // don't stay.
    text.outline(found->isOutlined ? std::optional(TextOutline{.color = found->dark, .width = edge}) : std::nullopt);
    text.glow(found->light ? std::optional(TextGlow{.color = *found->light, .radius = edge}) : std::nullopt);
}

}  // namespace marovell
