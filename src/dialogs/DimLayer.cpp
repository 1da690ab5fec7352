#include "dialogs/DimLayer.h"

#include "core/CUtilFunctions.h"
#include "core/Constants.h"
#include "widgets/Twilight.h"

namespace marovell {

DimLayer::DimLayer(double darkness) : m_darkness(darkness) {
    const auto shade = CUtilFunctions::DefaultOverlayFactory(darkness);
    shade->width(Constants::STAGE_WIDTH);
    shade->height(Constants::STAGE_HEIGHT);
    add(shade);
}

void DimLayer::darken() {
    visible(true);
    alpha(1);
    nightfall(*this);
}

void DimLayer::lighten() {
    daybreak(*this, m_darkness * alpha());
}

}  // namespace marovell
