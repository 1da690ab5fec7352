/*
 * Shows what nodes can do: changes to an image, sliced images at many sizes, quads, a frame clip
 * and the order of children. Where variants are compared, a table pairs a caption with a function,
 * and a loop builds a fresh sample, places it and then applies the function. The cards carry their
 * rank as their name, by which the samples of order find them.
 */
#include <numbers>

#include "display/FrameClip.h"
#include "display/Image.h"
#include "display/Quad.h"
#include "display/SlicedImage.h"
#include "display/motion/StageClock.h"
#include "tools/gallery/Pages.h"
#include "tools/gallery/Samples.h"

namespace marovell::gallery {

constexpr double pi = std::numbers::pi;

static std::shared_ptr<Container> card(const char* rank) {
    const auto made = std::make_shared<Container>();
    // order() looks its cards up by this name.
    made->name(rank);
    made->add(std::make_shared<Image>(cardTexture()));
    place(*made, std::make_shared<TextField>(28, 36, rank, "nanumgothicbold", 26, 0xDB2A3C), 4, 4);
    return made;
}

static void images(Container& page) {
    const auto part = section(page, "An image, and what can be done to it", 60, 90);
    struct Way {
        const char* name;
        // A plain function pointer is enough, as the lambdas capture nothing, and it lets the
        // table be constexpr.
        void (*change)(Node& node);
    };
    constexpr Way ways[] = {
        {"plain", [](Node&) {}},
        {"turned", [](Node& node) { node.rotation(pi / 6); }},
        {"scaled", [](Node& node) { node.scaleX(0.5), node.scaleY(1.2); }},
        {"mirrored", [](Node& node) { node.scaleX(-1); }},
        {"alpha", [](Node& node) { node.alpha(0.4); }},
        {"tint", [](Node& node) { node.tint(0x8EDB3E); }},
        {"matrix", [](Node& node) { node.matrix({1, 0, -0.4, 1, node.x() - 16, node.y() - 50}); }},
        {"grey", [](Node& node) { node.saturation(0); }},
        {"tilt", [](Node& node) { node.tilt(pi / 6); }},
    };
    double x = 50;
    for (const Way& way : ways) {
        const auto seven = card("7");
        seven->centrePivot();
        // Placed first and changed afterwards, because the matrix reads the node's x and y. The
        // pivot is centred before that, so turning and mirroring keep the card in its spot.
        way.change(*place(*part, seven, x, 60));
        part->add(caption(way.name, x - 40, 125, 80));
        x += 135;
    }
}

static void slices(Container& page) {
    const auto part = section(page, "Nine-slice, down to less than its corners", 60, 290);
    const TexturePtr panel = texture({60, 60, 18});
    double x = 0;
    for (const double size : {140, 80, 40, 24, 8}) {
        // Corners of 20 around a middle of 20 make up the texture's 60. Two corners need 40, so
        // size 40 just fits in height, while 24 and 8 are smaller than the corners.
        const auto box = std::make_shared<NineSlice>(panel, Rect{20, 20, 20, 20});
        box->width(size * 1.4);
        box->height(size);
        place(*part, box, x, 0);
        x += size * 1.4 + 15;
    }

    const auto bars = section(page, "Three-slices; the lowest grows and shrinks", 560, 290);
    const TexturePtr bar = texture({30, 24, 12, 0xFFEA79, 0xB85A08, 0x5B2406});
    double y = 0;
    for (const double length : {260, 100, 24, 10}) {
        // Two ends of 13 and a middle of 4 make up the bar's 30. The ends alone need 26, so
        // lengths 24 and 10 go below that.
        const auto across = std::make_shared<ThreeSlice>(bar, 13, 4);
        across->width(length);
        place(*bars, across, 0, y);
        y += 34;
    }
    const auto filling = place(*bars, std::make_shared<ThreeSlice>(bar, 13, 4), 0, y);
    filling->width(0);
    // One function serves as getter and setter: called without a width it reads the present one,
    // called with a width it sets it.
    tween(*filling, 1s).to([](auto& node, auto... width) { return node.width(width...); }, 260).yoyo();

    const auto down = std::make_shared<ThreeSlice>(texture({24, 30, 12, 0x8EDB3E, 0x126B2B, 0x5B2406}), 13, 4,
                                                   ThreeSlice::Direction::vertical);
    down->height(160);
    place(*bars, down, 290, 0);
}

static void others(Container& page) {
    const auto part = section(page, "Quads, and a clip of frames", 960, 290);
    double x = 0;
    for (const Color color : {0x3FA9FF, 0xDB2A3C, 0x35A52F, 0xFFD24A}) {
        place(*part, std::make_shared<Quad>(40, 60, color), x, 0);
        x += 40;
    }
    std::vector<TexturePtr> frames;
    for (int i = 0; i < 30; ++i) {
        // A turning coin seen from the front: 60 wide at i = 0, 32 at i = 10 and 4 at i = 15, then
        // wider again. Half a turn is enough, as frame 30 would equal frame 0 and the clip repeats
        // without a jump.
        const double width = 4 + 56 * std::abs(std::cos(i * pi / 30));
        // The radius is held to half the width, so narrow frames stay round at their ends.
        frames.push_back(texture({std::round(width), 60, std::min(30.0, width / 2), 0xFFEA79, 0xEFA52F, 0xB4640F}));
    }
    const auto coin = std::make_shared<FrameClip>(frames);
    // The clip has to be on a clock for its frames to advance.
    StageClock::current().add(*coin);
    place(*part, coin, 210, 0);
}

static void order(Container& page) {
    const auto part = section(page, "Children, and their order", 60, 530);
    struct Way {
        const char* name;
        void (*change)(Container& hand);
    };
    constexpr Way ways[] = {
        {"as they were added", [](Container&) {}},
        {"A added again", [](Container& hand) { hand.add(hand.children()[0]); }},
        {"J moved to index 1", [](Container& hand) { hand.move(*hand.find("J"), 1); }},
        {"K and Q swapped", [](Container& hand) { hand.swap(*hand.find("K"), *hand.find("Q")); }},
        {"K hidden", [](Container& hand) { hand.find("K")->visible(false); }},
        {"all turned and faded", [](Container& hand) { hand.rotation(-pi / 24), hand.alpha(0.6); }},
    };
    double x = 0;
    for (const Way& way : ways) {
        const auto hand = place(*part, std::make_shared<Container>(), x, 16);
        for (const char* rank : {"A", "K", "Q", "J"}) {
            // The number of cards already in the hand gives the place of the next: 0, 31, 62, 93.
            place(*hand, card(rank), 31.0 * double(hand->children().size()), 0);
        }
        // Only once all four cards are there, as the changes use what find() gives without a
        // check.
        way.change(*hand);
        part->add(caption(way.name, x, 130, 165));
        x += 208;
    }
}

std::shared_ptr<Container> nodesPage() {
    const auto page = std::make_shared<Container>();
    images(*page);
    slices(*page);
    others(*page);
    order(*page);
    return page;
}

}  // namespace marovell::gallery
