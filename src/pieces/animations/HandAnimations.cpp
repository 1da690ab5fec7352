#include "pieces/animations/HandAnimations.h"

#include "pieces/Props.h"

namespace marovell {

template <class Animation>
std::shared_ptr<Animation> HandAnimations::make() {
    const auto animation = std::make_shared<Animation>(m_table);
    m_layer->add(animation);
    m_all.push_back(animation.get());
    return animation;
}

HandAnimations::HandAnimations(TablePieces& table, Container& parent)
    : m_table(table),
      m_layer(props::addLayer(parent)),
      gs_oRoomInfoAni(make<CRoomInfoAni>()),
      gs_oDealCardAni(make<CDealCardAni>()),
      gs_oSplitChangeAni(make<CHandsChangeAni>()),
      gs_oBustAni(make<CBustAni>()),
      gs_oEvenMoneyAni(make<CEvenMoneyAni>()),
      gs_oInsuaranceAni(make<CInsuaranceAni>()),
      gs_oDoubleDownAni(make<CDoubleDownAni>()),
      gs_oSurrenderAni(make<CSurrenderAni>()),
      gs_oBlackjackAni(make<CBlackjackAni>()),
      gs_oEndGameAni(make<CEndGameAni>()),
      gs_oBettingAni(make<CBettingAni>()),
      gs_oPairResultAni(make<CPairResultAni>()),
      gs_oSplitAni(make<CSplitAni>()) {
    m_layer->add(gs_oScrollBattingAni);
}

void HandAnimations::ExitClear() {
    for (CAnimationBase* animation : m_all) animation->ExitClear();
}

}  // namespace marovell
