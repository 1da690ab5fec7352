#include "table/hand/BetLocks.h"

#include "table/CBlackjackView.h"
#include "table/panels/CBetButtonUI.h"

namespace marovell {

void BetLocks::lock() {
    ++m_hand.iLockReferenceCount;
    offerWhatFits();
}

void BetLocks::lockForRebet() {
    m_hand.bReBetLock = true;
    offerWhatFits();
}

void BetLocks::onLanded() {
    if (m_hand.iLockReferenceCount == 0) return;
    --m_hand.iLockReferenceCount;
    offerWhatFits();
}

void BetLocks::onRebetLanded() {
    if (std::exchange(m_hand.bReBetLock, false)) offerWhatFits();
}

void BetLocks::offerWhatFits() {
    CBetButtonUI& panel = m_view.gs_oBetButtonUI();
    panel.RebetCheck();
    const bool hasBets = mySeat() && !mySeat()->gs_vTempAccumulateBetManager().empty();
    const bool isFree = hasBets && !isLocked() && !panel.gs_bRebetandDealFlag();
    panel.gs_oDealBtnEnable(isFree);
    panel.gs_oClearBtnEnable(isFree);
}

}  // namespace marovell
