#include "pieces/animations/HandAnimations.h"

#include "pieces/Props.h"

namespace marovell {

HandAnimations::HandAnimations(TablePieces& table, Container& parent)
    : m_table(table), m_layer(props::addLayer(parent)) {
    m_layer->add(gs_oScrollBattingAni);
}

void HandAnimations::ExitClear() {
    for (CAnimationBase* animation : m_all) animation->ExitClear();
}

}  // namespace marovell
