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

    const std::shared_ptr<CRoomInfoAni> roomInfo;
    const std::shared_ptr<CDealCardAni> dealCard;
    const std::shared_ptr<CHandsChangeAni> handsChange;
    const std::shared_ptr<CBustAni> bust;
    const std::shared_ptr<CEvenMoneyAni> evenMoney;
    const std::shared_ptr<CInsuaranceAni> insurance;
    const std::shared_ptr<CDoubleDownAni> doubleDown;
    const std::shared_ptr<CSurrenderAni> surrender;
    const std::shared_ptr<CBlackjackAni> blackjack;
    const std::shared_ptr<CEndGameAni> endGame;
    const std::shared_ptr<CBettingAni> betting;
    const std::shared_ptr<CPairResultAni> pairResult;
    const std::shared_ptr<CSplitAni> split;
    const std::shared_ptr<CScrollBattingAni> gestures = std::make_shared<CScrollBattingAni>();

    void ExitClear();
    void Destroy() { m_layer->dispose(); }
};

}  // namespace marovell
