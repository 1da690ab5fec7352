#pragma once

#include "pieces/seats/CEmoticonAni.h"
#include "pieces/seats/SeatPanel.h"
#include "tablemodel/records/SEliminationInfo.h"

namespace marovell {

// What plays on a seat's panel: the emoticons of its player, and the moments of a tournament.
class SeatEffects : public SeatPanel {
public:
    static constexpr int LAST_EMOTICON = 20;

    // Up to 10 are animations, the others words in a bubble.
    void OnEmoticonShow(int index);
    void endEmoticon();
    static std::string EmoticonText(int index);

    // He is out of the tournament: an effect, then the panel sinks away, and `standUp` is told.
    void OnRoundExitProcess(const SEliminationInfo& info, Callback<void(const SEliminationInfo&)> standUp);
    bool gs_bEliminated() const { return m_bEliminated; }

    // He has won round 1 or 2: his panel moves to a point, and is crowned there.
    void OnFinalWinner(Point point, Task complete, int round);

    void showLightRMStartMineEffect();  // on the player's own seat

protected:
    explicit SeatEffects(const Seat* seat);

    void hideSpecialChangeBadge() { element("BlackJack_Table_Change")->visible(false); }
    void playSpecialChange();

    void endEffects();

private:
    void say(const std::string& words);
    void sink(const Task& gone);
    void crown(const Task& complete, int round);
    void play(std::string_view layer, std::string_view clip, Point point = {});

    const std::shared_ptr<CEmoticonAni> m_oEmoticon = std::make_shared<CEmoticonAni>();
    bool m_bEliminated = false;
    StepScope m_effects, m_phrase;
};

}  // namespace marovell
