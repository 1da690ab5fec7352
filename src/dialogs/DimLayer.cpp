#include "dialogs/DimLayer.h"

#include "widgets/Twilight.h"

namespace marovell {

DimLayer::DimLayer(double darkness) : m_darkness(darkness) {
    add(shadeOfStage(darkness));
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
