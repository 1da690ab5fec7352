#pragma once

#include "display/motion/Tween.h"
#include "lobby/LobbyPanel.h"

namespace marovell {

class FreeBetTables;
class RoundCards;

// The lobby of a tournament city and that of free bet: one frame, which shows the one or the other.
class CLobbyView : public LobbyPanel {
public:
    CLobbyView();

    // For the game that it shows already, this only brings it up to date.
    void Refresh(const SLobbyData& data);

    bool gs_bMoveClose() const { return m_closing.running(); }  // it was closed a moment ago, and isn't to be shown yet

    // The tutorial leaves the player only the way to the first round; the guide merely points at the one to join.
    void OnTutorialStart();
    void OnTutorialEnd();
    void OnGuideStart();
    void OnGuideEnd();

private:
    bool showsFreeBet() const;
    void arrangeButtons();
    void lockForTutorial(bool isLocked);
    void showRules();
    void onClose() override;
    void OnCloseMove();

    const std::shared_ptr<RoundCards> m_round;
    const std::shared_ptr<FreeBetTables> m_freeBet;
    Tween m_closing;
};

}  // namespace marovell
