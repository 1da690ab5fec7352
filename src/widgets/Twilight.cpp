#include "widgets/Twilight.h"

#include "core/CUtilFunctions.h"
#include "core/Constants.h"
#include "display/Afterimage.h"
#include "display/Quad.h"
#include "display/motion/Ticker.h"

namespace marovell {

namespace {

constexpr Duration twilight = 200ms;

void lighten(Container& layer, std::size_t index, double darkness, Duration time, const char* ease) {
    const auto dusk = shadeOfStage(darkness);
    dusk->touchable(false);
    layer.add(dusk, index);
    const auto end = [dusk = dusk.get()] { dusk->dispose(); };
    Ticker::current().tween(*dusk, time).alpha(0).ease(ease).onEnd({*dusk, end});
}

}  // namespace

std::shared_ptr<Node> shadeOfStage(double darkness) {
    const auto shade = CUtilFunctions::DefaultOverlayFactory(darkness);
    shade->width(Constants::STAGE_WIDTH);
    shade->height(Constants::STAGE_HEIGHT);
    return shade;
}

void nightfall(Node& shade) {
    const double darkness = shade.alpha();
    shade.alpha(0);
    Ticker::current().tween(shade, twilight).alpha(darkness);
}

void daybreak(Node& shade, double darkness) {
    shade.visible(false);
    Container* const layer = shade.parent();
    if (layer && darkness > 0) lighten(*layer, layer->indexOf(shade), darkness, twilight, "linear");
}

void daybreak(Container& layer) {
    lighten(layer, layer.children().size(), 1, 500ms, "easeInQuad");
}

void fadeAway(const Node& window, double sinking) {
    Container* const layer = window.parent();
    if (!layer || !window.visible()) return;
    const auto picture = std::make_shared<Afterimage>(window);
    layer->add(picture, std::size_t(layer->indexOf(window)));
    const auto end = [picture = picture.get()] { picture->dispose(); };
    Ticker::current()
        .tween(*picture, twilight)
        .y(picture->y() + sinking)
        .alpha(0)
        .ease("easeInQuad")
        .onEnd({*picture, end});
}

}  // namespace marovell
