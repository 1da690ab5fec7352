#pragma once

#include "pieces/StepScope.h"
#include "ui/clips/CClipEffect.h"

namespace marovell {

class CGamePlayer;

// The time that a seat's player has for his turn: a ring that runs down around his picture, and a warning in the last
// seconds. When the local player's time is up, it stands for him or, in a tournament, places the least bet.
class CCooltimeUI {
public:
    CCooltimeUI(const CGamePlayer& seat, Container& holder);

    void CoolTimeStart();  // anew, if it runs
    void CoolTimeEnd();    // also calls off what it was about to do for him

private:
    void StartCoolTimeSound();
    void CoolTimeStopAndHide();  // the time and its warning
    void onRoundBettingTimerHide() { m_oClip->allStopEffect(); }
    void EndCall();
    void onAutoBetting();
    void stand();

    const CGamePlayer& m_seat;
    const bool m_bTournament;
    const std::shared_ptr<CClipEffect> m_oClip = std::make_shared<CClipEffect>();
    bool m_bWarning = false;
    StepScope m_steps;
};

}  // namespace marovell
