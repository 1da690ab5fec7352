#pragma once

#include "table/TablePart.h"

namespace marovell {

// Keeps Deal and Clear from acting on chips of the player that are still in the air. A lock is set with the server's
// answer, before the chips fly, and lifts when they have landed.
class BetLocks : public TablePart {
public:
    explicit BetLocks(CBlackjackView& view) : TablePart(view) {}

    void lock();  // for a bet, or for one that he takes back
    void lockForRebet();
    void onLanded();
    void onRebetLanded();

    void forgetHand() override { m_hand = {}; }  // the buttons stay as they are
    void offerWhatFits();                        // Rebet while he has no bets, Deal and Clear once he has
    bool isLocked() const { return m_hand.iLockReferenceCount > 0 || m_hand.bReBetLock; }

private:
    struct Hand {
        int iLockReferenceCount = 0;
        bool bReBetLock = false;
    };

    Hand m_hand;
};

}  // namespace marovell
