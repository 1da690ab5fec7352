#pragma once

#include "display/TextField.h"
#include "pieces/StepScope.h"
#include "ui/clips/CClipEffect.h"

namespace marovell {

class CGamePlayer;

// The time that a seat's player has for his turn: a ring that runs down around his picture, and in the last seconds a
// warning sound and their number. When the local player's time is up, it stands for him or, in a tournament, places the
// least bet.
class CCooltimeUI {
public:
    CCooltimeUI(const CGamePlayer& seat, Container& holder, TextField& seconds);

    // Who sits there and where; an empty id and 0 while the seat is free.
    void SetPlayerId(std::string id) { m_strPlayerId = std::move(id); }
    void SetSeatId(std::uint32_t seat) { m_uiSeatId = seat; }

    void CoolTimeStart();            // anew, if it runs
    void CoolTimeStopAndHide();      // the time and its warning
    void onRoundBettingTimerHide();  // the ring, and what is about to be done for him

private:
    void StartCoolTimeSound();
    void countDown(int seconds);
    void EndCall();
    void onAutoBetting();
    void stand();

    const CGamePlayer& m_seat;
    std::string m_strPlayerId;
    std::uint32_t m_uiSeatId = 0;
    const bool m_bTournament;
    const std::shared_ptr<CClipEffect> m_oClip = std::make_shared<CClipEffect>();
    TextField& m_seconds;
    bool m_bWarning = false;
    StepScope m_time, m_autoBetting;
};

}  // namespace marovell
