/*
 * Draws the effects of the display side by side so that they can be judged by eye: blending,
 * saturation, clipping and tilting. Most samples are boards of coloured fields, which make a cut,
 * a soft edge or a slant easy to see. Each function fills its own section of the page.
 */
#include <numbers>

#include "display/Image.h"
#include "display/Quad.h"
#include "display/motion/StageClock.h"
#include "tools/gallery/Pages.h"
#include "tools/gallery/Samples.h"

namespace marovell::gallery {

constexpr double pi = std::numbers::pi;

// A board of coloured fields, on which it is easily seen what is cut off.
static std::shared_ptr<Container> board(double width, double height) {
    const auto made = std::make_shared<Container>();
    constexpr Color colors[] = {0x3FA9FF, 0xFFD24A, 0xFF6B57, 0x8EDB3E, 0x6455D6};
    constexpr double field = 20;
    for (int row = 0; row * field < height; ++row) {
        for (int column = 0; column * field < width; ++column) {
            // Along a row the colour index grows by 1 and down a column by 2, so no two fields
            // sharing a side look alike. Each field is one unit short, which leaves a thin line
            // between them.
            place(*made, std::make_shared<Quad>(field - 1, field - 1, colors[(2 * row + column) % 5]), column * field,
                  row * field);
        }
    }
    return made;
}

static void blends(Container& page) {
    const auto part = section(page, "Blend modes: normal, add, screen", 60, 90);
    part->add(board(480, 120));
    double x = 30;
    for (const Blend blend : {Blend::normal, Blend::add, Blend::screen}) {
        const auto glow = std::make_shared<Image>(glowTexture());
        glow->blend(blend);
        place(*part, glow, x, 10);
        x += 160;
    }
}

static void saturation(Container& page) {
    const auto part = section(page, "Saturation from 1 to 0", 620, 90);
    for (int i = 0; i < 5; ++i) {
        const auto colors = board(100, 120);
        // The steps are 1, 0.75, 0.5, 0.25 and 0.
        colors->saturation(1 - i / 4.0);
        place(*part, colors, i * 125, 0);
    }
}

static void clips(Container& page) {
    const auto part = section(page, "Clips: plain, nested, turned, soft, soft and turned, with a moving edge", 60, 280);
    const Rect window{20, 20, 100, 80};

    const auto plain = board(140, 120);
    plain->clip(window);
    place(*part, plain, 0, 0);

    const auto outer = std::make_shared<Container>(), inner = board(140, 120);
    outer->add(inner);
    outer->clip(window);
    // Both windows apply: 20 to 120 from the outer and 60 to 100 from the inner leave a strip 40
    // wide, from 20 to 100 in height.
    inner->clip(Rect{60, 0, 40, 120});
    place(*part, outer, 160, 0);

    const auto turned = board(140, 120);
    turned->clip(window);
    turned->rotation(pi / 8);
    place(*part, turned, 370, -15);

    const auto soft = board(140, 120);
    soft->clip(Clip{window, 20});
    place(*part, soft, 500, 0);

    const auto both = board(140, 120);
    both->clip(Clip{window, 20});
    both->rotation(pi / 8);
    place(*part, both, 710, -15);

    const auto moving = board(140, 120);
    moving->clip(Clip{{20, 20, 0, 80}, 10});
    // Reads and writes in one: called with the node alone it returns the width, and with a value
    // it sets it first. The clip is changed as a copy and set as a whole.
    const auto edge = [](auto& node, auto... width) {
        Clip clip = *node.clip();
        ((clip.area.width = width), ...);
        if constexpr (sizeof...(width) > 0) node.clip(clip);
        return clip.area.width;
    };
    // The window opens from no width to 100 within a second and closes again.
    tween(*moving, 1s).to(edge, 100).yoyo();
    place(*part, moving, 850, 0);
}

static void tilts(Container& page) {
    const auto part =
        section(page, "Tilted about the x axis, by up to 30 degrees; clips and masks tilt as well", 60, 470);
    for (int i = -2; i <= 2; ++i) {
        const auto colors = board(180, 180);
        // The pivot in the middle makes the board tilt about its centre line instead of its upper
        // edge.
        colors->pivotX(90);
        colors->pivotY(90);
        // A twelfth of pi is 15 degrees, so the five boards stand at -30, -15, 0, 15 and 30.
        colors->tilt(i * pi / 12);
        // True for -1 as well as 1, since the remainder of -1 is -1; the boards at 15 degrees to
        // either side get a soft clip.
        if (i % 2) colors->clip(Clip{{20, 20, 140, 140}, 12});
        place(*part, colors, 510 + i * 210, 100);
    }
}

std::shared_ptr<Container> effectsPage() {
    const auto page = std::make_shared<Container>();
    blends(*page);
    saturation(*page);
    clips(*page);
    tilts(*page);
    return page;
}

}  // namespace marovell::gallery
