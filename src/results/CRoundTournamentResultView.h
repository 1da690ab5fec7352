#pragma once

#include "results/ResultPopup.h"

namespace marovell {

// Ends a round tournament: the player's place and prize, or words of comfort, and the way on. That is the final which
// he has just reached, another tournament, or home. A win that counts towards a pendant brings its gauge.
class CRoundTournamentResultView : public ResultPopup {
public:
    explicit CRoundTournamentResultView(SRoundResult result);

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

    const SRoundResult m_result;
    const SChannelPreset m_firstRound;
};

}  // namespace marovell
