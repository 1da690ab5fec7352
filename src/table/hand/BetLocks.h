#pragma once

#include "table/TablePart.h"

namespace marovell {

// Keeps Deal, Clear and Rebet from acting on chips of the player that are still in the air. A lock is set with the
// server's answer, before the chips fly, and lifts when they have landed.
class BetLocks : public TablePart {
public:
    explicit BetLocks(CBlackjackView& view) : TablePart(view) {}

    void lockForBet();
    void lockForUndo();
    void lockForClear();
    void lockForRebet();

    void onBetLanded();
    void onBetReturned();
    void onRebetLanded();

    // Deal or Clear was tapped before it was on. The last such tap counts once the chips that are on their way have
    // landed, unless he bets before.
    void keepTap(Task tap) { m_keptTap = std::move(tap); }
    void dropTap() { m_keptTap = {}; }

    void reset();  // for a new hand; the buttons stay as they are
    bool isLocked() const { return m_bBetLock || m_bUndoLock || m_bClearLock || m_bReBetLock; }

private:
    void offerWhatFits();
    void makeUpForTap();

    bool m_bBetLock = false, m_bUndoLock = false, m_bClearLock = false, m_bReBetLock = false;
    int m_iLockReferenceCount = 0;  // bets and undos in the air
    Task m_keptTap;
};

}  // namespace marovell
