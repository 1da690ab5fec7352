#pragma once

#include "table/dialogs/Countdown.h"
#include "table/dialogs/TableDialog.h"

namespace marovell {

// Asks for the bets of a hand at a free-bet table, and counts their time down. When that is over the server is told,
// but for each fifth time in a row that the player has let pass without a bet.
class CWaitTimeDlg : public TableDialog {
public:
    explicit CWaitTimeDlg(CBlackjackView& view);

    void Show(int secondsGone);
    void CloseWindow();
    void forgetHand() override { CloseWindow(); }

    Property<int> gs_iWaitingCount;  // times that have run out since the player's last bet

private:
    void runOut();
    void onDispose() override { m_countdown.dispose(); }

    Countdown m_countdown;
};

}  // namespace marovell
