#include "dialogs/DimLayer.h"

#include "core/CUtilFunctions.h"
#include "core/Constants.h"

namespace marovell {

DimLayer::DimLayer(double darkness) {
    const auto shade = CUtilFunctions::DefaultOverlayFactory(darkness);
    shade->width(Constants::STAGE_WIDTH);
    shade->height(Constants::STAGE_HEIGHT);
    add(shade);
}

}  // namespace marovell
