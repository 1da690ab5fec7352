/*
 * Lets bursts of light grow and fade over the sign-in screen, one at each tick of a timer that
 * runs only while this container is on the stage. Three images are used over and over, and
 * m_launched picks both the image and its place.
 */
#include "startup/login/LoginFireworks.h"

#include "display/motion/Ticker.h"
#include "startup/CLoad.h"

namespace marovell {
namespace {

// Where the sky is free, and where the picture has fireworks of its own. The colours take turns.
struct Launch {
    Point place;
    double size;
};
constexpr Launch launches[] = {{{170, 130}, 1},   {{1284, 46}, 0.46}, {{300, 250}, 0.52},
                               {{1160, 120}, 1},  {{56, 48}, 0.48},   {{1048, 262}, 0.4},
                               {{264, 44}, 0.42}, {{1068, 42}, 0.4},  {{1160, 120}, 0.9}};

}  // namespace

LoginFireworks::LoginFireworks(const CLoad& load) {
    // Keeps the bursts from taking touches meant for the buttons.
    touchable(false);
    for (std::size_t i = 0;
         const char* const picture : {"CLoginFireworkGold", "CLoginFireworkPink", "CLoginFireworkBlue"}) {
        const auto burst = m_bursts[i++] = std::make_shared<Image>(load.picture(picture));
        burst->centrePivot();
        burst->blend(Blend::add);
        // Unseen until launch gives it its first place.
        burst->alpha(0);
        add(burst);
    }
    m_next.onTick = {*this, [this] { launch(); }};
    addedToStage().add({*this, [this] { m_next.start(); }});
    removedFromStage().add({*this, [this] { m_next.stop(); }});
}

void LoginFireworks::launch() {
    // The fifth launch has the count 4 and takes the place {56, 48} with picture 1, the pink one.
    // Nine places and three pictures mean that each entry keeps its colour. An image is needed
    // again after 3 × 700 = 2100 ms, well after its tweens have ended at 1200.
    const Launch& next = launches[m_launched % std::size(launches)];
    Image& burst = *m_bursts[m_launched++ % m_bursts.size()];
    burst.x(next.place.x);
    burst.y(next.place.y);
    burst.scaleX(next.size * 0.1);
    burst.scaleY(next.size * 0.1);
    burst.alpha(1);
    Ticker& ticker = Ticker::current();
    ticker.tween(burst, 1200ms).scale(next.size * 1.1).ease("easeOutCubic");
    // The fade starts a third of the way into the growth, and both end together at 400 + 800 =
    // 1200 ms, while the burst sinks by 14.
    ticker.tween(burst, 800ms).delay(400ms).alpha(0).y(next.place.y + 14).ease("easeInQuad");
}

}  // namespace marovell
