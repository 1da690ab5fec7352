/*
 * Shows eases as curves with a moving dot, and some motions of whole pictures. Each curve is
 * plotted from the same Ease that moves its dot, so the two can be compared. Everything runs by
 * tweens that swing back and forth, but for the coins, whose flight calls itself again by the
 * stage's clock.
 */
#include "display/Image.h"
#include "display/Quad.h"
#include "display/motion/StageClock.h"
#include "tools/gallery/Pages.h"
#include "tools/gallery/Samples.h"

namespace marovell::gallery {

// The curve of an ease in a frame, with a dot that runs along it, there and back.
static void addCurve(Container& parent, const std::string& name, double x, double y) {
    constexpr double width = 76, height = 40;
    constexpr int steps = 60;
    const auto plot = place(parent, std::make_shared<Container>(), x, y);
    place(*plot, std::make_shared<Quad>(width, height, 0x15124A), 0, 0);
    const Ease ease(name);
    // Both ends are included, so 61 points are drawn. For "linear", i = 30 gives 0.5 and the point
    // goes to 37, 19; the - 1 centres its 2 by 2 square on the curve. The height is subtracted
    // from because y grows downwards.
    for (int i = 0; i <= steps; ++i) {
        const double progress = double(i) / steps;
        place(*plot, std::make_shared<Quad>(2, 2, 0xEFA52F), progress * width - 1,
              height - ease(progress) * height - 1);
    }
    const auto dot = place(*plot, std::make_shared<Quad>(8, 8, 0xFFEA79), 0, height);
    dot->pivotX(4);
    dot->pivotY(4);
    // Time runs along x without an ease and the eased value along y. Both tweens need the same
    // length and the same yoyo, or the dot would leave the curve.
    tween(*dot, 1500ms).x(width).yoyo();
    tween(*dot, 1500ms).y(0).ease(ease).yoyo();
    // 22 wider than the plot on either side, so 120 in all, just within the 122 from one column to
    // the next.
    plot->add(caption(name, -22, height + 16, width + 44));
}

static void eases(Container& page) {
    const auto part = section(page, "Eases", 60, 90);
    double x = 0;
    for (const char* family :
         {"Quad", "Cubic", "Quart", "Quint", "Sine", "Expo", "Circ", "Elastic", "Back", "Bounce"}) {
        double y = 12;
        for (const char* direction : {"easeIn", "easeOut", "easeInOut"}) {
            addCurve(*part, direction + std::string(family), x, y);
            y += 100;
        }
        x += 122;
    }
}

// Ten coins on their way from a heap to the purse, over and over.
static void flyCoins(Container& part) {
    for (int i = 0; i < 10; ++i) {
        const auto coin =
            place(part, std::make_shared<Image>(texture({24, 24, 12, 0xFFEA79, 0xEFA52F, 0xB4640F})), 0, 0);
        // Spreads the paths to both sides, more for later coins: i = 4 gives -20 and i = 5 gives
        // 25. Only the two middle points shift, so all coins share start and end.
        const double aside = i % 2 ? 5 * i : -5 * i;
        tween(*coin, 1s)
            .delay(50ms * i)
            .along({{0, 180}, {200, 250 + aside}, {400 - aside, 90}, {400, 0}})
            .scale(0.63)
            .ease("easeOutSine")
            .onEnd({*coin, [coin = coin.get()] { coin->removeFromParent(); }});
    }
    // The last coin starts after 450 ms and lands at 1450 ms, so a flight is over before the next
    // begins.
    StageClock::current().call(1600ms, {part, [&part] { flyCoins(part); }});
}

std::shared_ptr<Container> motionPage() {
    const auto page = std::make_shared<Container>();
    eases(*page);
    flyCoins(*section(*page, "Along Bezier points", 60, 450));

    const auto back = section(*page, "easeOutBack, overshoot 1.7 and 0.7", 620, 450);
    addCurve(*back, "easeOutBack", 16, 20);
    // The overshoot is kept by the ease's name and not by the curve, so it is set before the curve
    // is built and put back afterwards for whoever uses the ease next.
    Ease::overshoot("easeOutBack", 0.7);
    addCurve(*back, "easeOutBack", 150, 20);
    Ease::overshoot("easeOutBack", 1.70158);

    addCurve(*section(*page, "No ease", 620, 600), "linear", 16, 12);

    const auto turning = section(*page, "Turning twice around, and growing", 960, 450);
    const auto card = place(*turning, std::make_shared<Image>(cardTexture()), 100, 100);
    card->pivotX(36);
    card->pivotY(50);
    // Two full turns, as 12.566 is about 4 pi. The pivot is the middle of the 72 by 100 card, so
    // it turns in place.
    tween(*card, 2s).rotation(12.566).scale(1.5).ease("easeInOutBack").yoyo();
    return page;
}

}  // namespace marovell::gallery
