#include "table/hand/BetLocks.h"

#include "table/CBlackjackView.h"
#include "table/panels/CBetButtonUI.h"

namespace marovell {

void BetLocks::lockForBet() {
    m_bBetLock = true;
    ++m_iLockReferenceCount;
    m_view.gs_oBetButtonUI().BettingButtonAllDisable();
}

void BetLocks::lockForUndo() {
    m_bUndoLock = true;
    ++m_iLockReferenceCount;
    m_view.gs_oBetButtonUI().gs_oClearBtnEnable(false);
    m_view.gs_oBetButtonUI().gs_oRebetBtnEnable(false);
}

void BetLocks::lockForClear() {
    m_bClearLock = true;
    m_view.gs_oBetButtonUI().gs_oDealBtnEnable(false);
    m_view.gs_oBetButtonUI().gs_oRebetBtnEnable(false);
}

void BetLocks::lockForRebet() {
    m_bReBetLock = true;
    m_view.gs_oBetButtonUI().gs_oClearBtnEnable(false);
    m_view.gs_oBetButtonUI().gs_oDealBtnEnable(false);
}

void BetLocks::onBetLanded() {
    if (m_iLockReferenceCount == 0 || --m_iLockReferenceCount > 0) return;
    m_bUndoLock = false;
    m_view.gs_oBetButtonUI().gs_oClearBtnEnable(true);
    if (std::exchange(m_bBetLock, false)) m_view.gs_oBetButtonUI().gs_oDealBtnEnable(true);
    offerWhatFits();
    makeUpForTap();
}

void BetLocks::makeUpForTap() {
    if (proxy().gs_bBettingSendLock()) return;
    const Task tap = std::exchange(m_keptTap, {});
    if (proxy().gs_uiGameState() == GAMESTATE_BETTING) tap();
}

void BetLocks::onBetReturned() {
    if (m_bUndoLock) onBetLanded();
    if (!std::exchange(m_bClearLock, false)) return;
    m_view.gs_oBetButtonUI().gs_oDealBtnEnable(true);
    offerWhatFits();
}

void BetLocks::onRebetLanded() {
    if (!std::exchange(m_bReBetLock, false)) return;
    CBetButtonUI& panel = m_view.gs_oBetButtonUI();
    panel.gs_oDealBtnEnable(!panel.gs_bRebetandDealFlag());
    panel.gs_oClearBtnEnable(!panel.gs_bRebetandDealFlag());
    makeUpForTap();
}

void BetLocks::offerWhatFits() {
    CBetButtonUI& panel = m_view.gs_oBetButtonUI();
    panel.RebetCheck();
    if (mySeat() && !mySeat()->gs_vTempAccumulateBetManager().empty()) return;
    panel.gs_oDealBtnEnable(false);
    panel.gs_oClearBtnEnable(false);
}

void BetLocks::reset() {
    m_bBetLock = m_bUndoLock = m_bClearLock = m_bReBetLock = false;
    m_keptTap = {};
    m_iLockReferenceCount = 0;
}

}  // namespace marovell
