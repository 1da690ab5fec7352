#include "dialogs/DimLayer.h"

#include "display/Foreground.h"
#include "widgets/Twilight.h"

namespace marovell {

DimLayer::DimLayer(double darkness) : m_darkness(darkness), m_shade(shadeOfStage(darkness)) {
    add(m_shade);
}

void DimLayer::darken() {
    visible(true);
    alpha(1);
    m_shade->color(0x000000);
    m_shade->alpha(m_darkness);
    nightfall(*this);
    if (Foreground::current().hasWindow()) fallOfNight(*m_shade);
}

void DimLayer::lighten() {
    daybreak(*this, m_shade->alpha() * alpha(), m_shade->color());
}

}  // namespace marovell
