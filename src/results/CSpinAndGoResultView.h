#pragma once

#include "core/CustomEvent.h"
#include "results/ResultPopup.h"
#include "state/bodies/SSpinAndGoResult.h"

namespace marovell {

// Ends a spin-and-go: the winner sees the prize that the slot has drawn, and all are offered a new game. Whoever can't
// pay for it gets the store instead. The popup is off the stack then, but has to be kept: the player leaves the table
// only when it has heard the store close.
class CSpinAndGoResultView : public ResultPopup {
public:
    explicit CSpinAndGoResultView(SSpinAndGoResult result);

private:
    void showPrize();
    void newGame();
    void onPurchaseCoin(const CustomEvent&) { m_hasPurchased = true; }
    void onCloseStore(const CustomEvent&);

    void dismiss() override { OnClose(SRoundResult::CHOICE_HOME, false); }
    void OnClose(int choice, bool stay);

    const SSpinAndGoResult m_result;
    const SChannelPreset m_game;
    bool m_hasPurchased = false, m_hasPosted = false;
};

}  // namespace marovell
