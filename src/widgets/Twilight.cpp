#include "widgets/Twilight.h"

#include "core/CUtilFunctions.h"
#include "core/Constants.h"
#include "display/Container.h"
#include "display/Quad.h"
#include "display/Ticker.h"

namespace marovell {

constexpr Duration twilight = 200ms;

void nightfall(Node& shade) {
    const double darkness = shade.alpha();
    shade.alpha(0);
    Ticker::current().tween(shade, twilight).alpha(darkness);
}

void daybreak(Node& shade, double darkness) {
    shade.visible(false);
    Container* const layer = shade.parent();
    if (!layer || darkness == 0) return;
    const auto dusk = CUtilFunctions::DefaultOverlayFactory(darkness);
    dusk->width(Constants::STAGE_WIDTH);
    dusk->height(Constants::STAGE_HEIGHT);
    dusk->touchable(false);
    layer->add(dusk, layer->indexOf(shade));
    Ticker::current().tween(*dusk, twilight).alpha(0).onEnd({*dusk, [dusk = dusk.get()] { dusk->dispose(); }});
}

}  // namespace marovell
