#pragma once

#include "results/ResultPopup.h"

namespace marovell {

// Ends a round tournament: the player's place and prize, or words of comfort, and the way on. That is the final which
// he has just reached, another tournament, or home. A win that counts towards a pendant brings its gauge.
class CRoundTournamentResultView : public ResultPopup {
public:
    CRoundTournamentResultView();

    void OnRefresh(SRoundResult result);  // before it is shown

private:
    void showPrize(const std::string& prize);
    void showNoPrize();
    void showPendant();
    bool hasReachedFinal() const;
    void showWayOn();
    void SetNewTournamentBtn();
    void writeTicketButton();

    void dismiss() override { OnClose(SRoundResult::CHOICE_HOME); }
    void OnClose(int choice);

    SRoundResult m_result;
};

}  // namespace marovell
