/*
 * Fades the darkness over the stage in and out within 200 ms by tweens on a shade's alpha.
 */
#include "widgets/Twilight.h"

#include "core/CUtilFunctions.h"
#include "core/Constants.h"
#include "display/motion/Ticker.h"

namespace marovell {

static constexpr Duration twilight = 200ms;

std::shared_ptr<Node> shadeOfStage(double darkness) {
    const auto shade = CUtilFunctions::DefaultOverlayFactory(darkness);
    shade->width(Constants::STAGE_WIDTH);
    shade->height(Constants::STAGE_HEIGHT);
    return shade;
}

void nightfall(Node& shade) {
    // Read before alpha is set to 0, as it is the goal of the tween.
    const double darkness = shade.alpha();
    shade.alpha(0);
    Ticker::current().tween(shade, twilight).alpha(darkness);
}

void daybreak(Node& shade, double darkness) {
    shade.visible(false);
    Container* const layer = shade.parent();
    // A shade without a parent, or one fully clear, leaves nothing to fade.
    if (!layer || darkness <= 0) return;
    const auto dusk = shadeOfStage(darkness);
    dusk->touchable(false);
    // Takes the shade's own index, so what lay above it stays above.
    layer->add(dusk, std::size_t(layer->indexOf(shade)));
    Ticker::current().tween(*dusk, twilight).alpha(0).onEnd({*dusk, [dusk = dusk.get()] { dusk->dispose(); }});
}

}  // namespace marovell
