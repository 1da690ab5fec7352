#pragma once

#include "pieces/animations/CBettingAni.h"
#include "pieces/animations/CBlackjackAni.h"
#include "pieces/animations/CBustAni.h"
#include "pieces/animations/CDealCardAni.h"
#include "pieces/animations/CDoubleDownAni.h"
#include "pieces/animations/CEndGameAni.h"
#include "pieces/animations/CEvenMoneyAni.h"
#include "pieces/animations/CHandsChangeAni.h"
#include "pieces/animations/CInsuaranceAni.h"
#include "pieces/animations/CPairResultAni.h"
#include "pieces/animations/CRoomInfoAni.h"
#include "pieces/animations/CScrollBattingAni.h"
#include "pieces/animations/CSplitAni.h"
#include "pieces/animations/CSurrenderAni.h"

namespace marovell {

// One animation for each step of a hand. A later one draws over the earlier ones.
class HandAnimations {
    // These come first, since making the animations below needs them.
    TablePieces& m_table;
    const std::shared_ptr<Container> m_layer;
    std::vector<CAnimationBase*> m_all;

    template <class Animation>
    std::shared_ptr<Animation> make() {
        const auto animation = std::make_shared<Animation>(m_table);
        m_layer->add(animation);
        m_all.push_back(animation.get());
        return animation;
    }

public:
    HandAnimations(TablePieces& table, Container& parent);

    const std::shared_ptr<CRoomInfoAni> gs_oRoomInfoAni = make<CRoomInfoAni>();
    const std::shared_ptr<CDealCardAni> gs_oDealCardAni = make<CDealCardAni>();
    const std::shared_ptr<CHandsChangeAni> gs_oSplitChangeAni = make<CHandsChangeAni>();
    const std::shared_ptr<CBustAni> gs_oBustAni = make<CBustAni>();
    const std::shared_ptr<CEvenMoneyAni> gs_oEvenMoneyAni = make<CEvenMoneyAni>();
    const std::shared_ptr<CInsuaranceAni> gs_oInsuaranceAni = make<CInsuaranceAni>();
    const std::shared_ptr<CDoubleDownAni> gs_oDoubleDownAni = make<CDoubleDownAni>();
    const std::shared_ptr<CSurrenderAni> gs_oSurrenderAni = make<CSurrenderAni>();
    const std::shared_ptr<CBlackjackAni> gs_oBlackjackAni = make<CBlackjackAni>();
    const std::shared_ptr<CEndGameAni> gs_oEndGameAni = make<CEndGameAni>();
    const std::shared_ptr<CBettingAni> gs_oBettingAni = make<CBettingAni>();
    const std::shared_ptr<CPairResultAni> gs_oPairResultAni = make<CPairResultAni>();
    const std::shared_ptr<CSplitAni> gs_oSplitAni = make<CSplitAni>();
    const std::shared_ptr<CScrollBattingAni> gs_oScrollBattingAni = std::make_shared<CScrollBattingAni>();

    void ExitClear();
    void Destroy() { m_layer->dispose(); }
};

}  // namespace marovell
