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
      roomInfo(make<CRoomInfoAni>()),
      dealCard(make<CDealCardAni>()),
      handsChange(make<CHandsChangeAni>()),
      bust(make<CBustAni>()),
      evenMoney(make<CEvenMoneyAni>()),
      insurance(make<CInsuaranceAni>()),
      doubleDown(make<CDoubleDownAni>()),
      surrender(make<CSurrenderAni>()),
      blackjack(make<CBlackjackAni>()),
      endGame(make<CEndGameAni>()),
      betting(make<CBettingAni>()),
      pairResult(make<CPairResultAni>()),
      split(make<CSplitAni>()) {
    m_layer->add(gestures);
}

void HandAnimations::ExitClear() {
    for (CAnimationBase* animation : m_all) animation->ExitClear();
}

}  // namespace marovell
