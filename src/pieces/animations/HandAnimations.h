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
struct HandAnimations {
private:
    TablePieces& m_table;
    std::shared_ptr<Container> m_layer;
    std::vector<CAnimationBase*> m_all;

    template <class Animation>
    std::shared_ptr<Animation> make();

public:
    HandAnimations(TablePieces& table, Container& parent);

    const std::shared_ptr<CRoomInfoAni> gs_oRoomInfoAni;
    const std::shared_ptr<CDealCardAni> gs_oDealCardAni;
    const std::shared_ptr<CHandsChangeAni> gs_oSplitChangeAni;
    const std::shared_ptr<CBustAni> gs_oBustAni;
    const std::shared_ptr<CEvenMoneyAni> gs_oEvenMoneyAni;
    const std::shared_ptr<CInsuaranceAni> gs_oInsuaranceAni;
    const std::shared_ptr<CDoubleDownAni> gs_oDoubleDownAni;
    const std::shared_ptr<CSurrenderAni> gs_oSurrenderAni;
    const std::shared_ptr<CBlackjackAni> gs_oBlackjackAni;
    const std::shared_ptr<CEndGameAni> gs_oEndGameAni;
    const std::shared_ptr<CBettingAni> gs_oBettingAni;
    const std::shared_ptr<CPairResultAni> gs_oPairResultAni;
    const std::shared_ptr<CSplitAni> gs_oSplitAni;
    const std::shared_ptr<CScrollBattingAni> gs_oScrollBattingAni = std::make_shared<CScrollBattingAni>();

    void ExitClear();
    void Destroy() { m_layer->dispose(); }
};

}  // namespace marovell
