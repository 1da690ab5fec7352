/*
 * Draws samples of lettering, a section for each kind: outlines, shadows, glows, a bitmap font and
 * text inside changed containers. Most samples begin in title(), then get their one effect and a
 * place in a row. The bitmap font is made here as well, pixels and description both, and
 * registered by name before a text uses it.
 */
#include <numbers>

#include "display/Quad.h"
#include "display/drawing/Page.h"
#include "display/text/BitmapFont.h"
#include "tools/gallery/Pages.h"
#include "tools/gallery/Samples.h"

namespace marovell::gallery {

constexpr double pi = std::numbers::pi;

// The field starts at 0 by 0 and takes its size from the text, so callers needn't measure
// anything.
static std::shared_ptr<TextField> title(const std::string& text, double size, Color color = 0xFFF4D6) {
    auto made = std::make_shared<TextField>(0, 0, text, "nanumgothicbold", size, color);
    made->autoSize(AutoSize::both);
    return made;
}

static void outlines(Container& page) {
    const auto part = section(page, "Outlines, from 0.5 to 4 wide", 60, 90);
    double x = 0;
    for (const double width : {0.5, 1.0, 2.0, 3.0, 4.0}) {
        const auto text = title("HIT & 850", 34);
        text->outline(TextOutline{0x126B2B, width});
        place(*part, text, x, 0);
        x += 200;
    }
}

static void shadows(Container& page) {
    const auto part = section(page, "Hard shadows in eight directions, and of a text with an outline", 60, 190);
    place(*part, std::make_shared<Quad>(1000, 56, 0x39C9A0), -10, -4);
    for (int i = 0; i < 8; ++i) {
        const auto text = title("Split", 30);
        // Steps of pi / 4 go once around: i = 2 gives pi / 2, and the eighth, i = 7, stops one
        // step short of the first.
        text->shadow(TextShadow{0, 1, 3, i * pi / 4});
        place(*part, text, i * 90, 4);
    }
    const auto button = title("SURRENDER", 32);
    button->outline(TextOutline{0x0E3FA6, 2.25});
    button->shadow(TextShadow{0x0E3FA6, 1, 1.5, pi / 2});
    place(*part, button, 750, 4);
}

static void glows(Container& page) {
    const auto part = section(page, "Soft glows", 60, 300);
    double x = 0;
    for (const double radius : {2, 4, 8, 14}) {
        const auto text = title("Blackjack!", 34);
        text->glow(TextGlow{0xFFB040, 1, radius});
        place(*part, text, x, 0);
        x += 230;
    }
}

// Digits as painted pictures: here they are bars of lamps, one for each of the digit.
static void bitmapFont(Container& page) {
    const auto part = section(page, "A bitmap font: as painted, tinted, at half its size, with a shadow", 60, 410);
    constexpr int width = 32, height = 48;
    // Ten digits of 32 by 48 take 320 by 48 of these pixels.
    Pixels pixels(512, 64);
    std::string letters;
    for (int digit = 0; digit < 10; ++digit) {
        for (int y = 0; y < height; ++y) {
            for (int x = 2; x < width - 2; ++x) {
                // Counts tenths of the height from the bottom. Digit 3 is lit from row 33 down, as
                // (47 - 33) * 10 / 48 = 2, while row 32 gives 3. Every fifth row stays dark to
                // part the lamps, and digit 0 has none lit.
                const bool lit = (height - 1 - y) * 10 / height < digit && y % 5 != 0;
                // The lowest row, 47, still gets 255 - 94 = 161, so the shade neither wraps nor
                // falls to that of the unlit lamps.
                const std::uint8_t shade = lit ? std::uint8_t(255 - 2 * y) : 60;
                for (int i = 0; i < 4; ++i) pixels.at(digit * width + x, y)[i] = i == 3 ? 255 : shade;
            }
        }
        // The id is the character's code, 51 for digit 3. An advance of 34 leaves 2 between
        // letters that are 32 wide.
        letters += "<char id='" + std::to_string('0' + digit) + "' x='" + std::to_string(digit * width) +
                   "' y='0' width='32' height='48' xoffset='0' yoffset='0' xadvance='34'/>";
    }
    const auto picture = std::make_shared<Texture>(std::make_shared<marovell::Page>(std::move(pixels)));
    Fonts::getInstance().add("lamps",
                             std::make_shared<BitmapFont>("<font><info size='48'/><common base='48' lineHeight="
                                                          "'50'/><chars>" +
                                                              letters + "</chars></font>",
                                                          picture));
    // Needs "lamps" to be registered already. At size 48 ten digits take 340, at 24 they take 170,
    // which the distances between the four samples allow for.
    const auto show = [&](double x, double size, Color color) {
        auto text = title("0123456789", size, color);
        text->font("lamps");
        return place(*part, text, x, 0);
    };
    show(0, 48, white);
    show(360, 48, 0xFFEA79);
    show(720, 24, white);
    show(920, 24, white)->shadow(TextShadow{0, 1, 3});
}

static void placed(Container& page) {
    const auto part =
        section(page, "In containers: scaled, turned, mirrored, half transparent, between pixels", 60, 520);
    place(*part, std::make_shared<Quad>(1240, 110, 0x39C9A0), -10, 10);
    // The change comes before the text is placed, so x and y are set last and a change can't rely
    // on them.
    const auto add = [&](double x, auto change) {
        const auto text = title("Macau 41,200", 26);
        text->outline(TextOutline{0x1D0B33, 2});
        change(*text);
        place(*part, text, x, 30);
    };
    add(0, [](TextField& text) { text.scaleX(0.65), text.scaleY(0.65); });
    add(140, [](TextField& text) { text.scaleX(1.6), text.scaleY(1.6); });
    add(450, [](TextField& text) { text.rotation(pi / 12); });
    add(800, [](TextField& text) { text.scaleX(-1); });
    add(840, [](TextField& text) { text.alpha(0.5); });
    // Both the x of 1040.4 and this pivot put the text between whole pixels.
    add(1040.4, [](TextField& text) { text.pivotY(0.3); });
}

std::shared_ptr<Container> letteringPage() {
    const auto page = std::make_shared<Container>();
    outlines(*page);
    shadows(*page);
    glows(*page);
    bitmapFont(*page);
    placed(*page);
    return page;
}

}  // namespace marovell::gallery
