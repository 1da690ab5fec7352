#pragma once

#include "table/tournament/ProgressSound.h"
#include "widgets/LayoutView.h"

namespace marovell {

// The stage on which a tournament waits for its players. Its seven boxes read WAITING, then turn like the wheels of a
// slot machine, and stop on START, each in the player's language. That of a round tournament has a tip below them.
class WaitingBoard : public LayoutView {
public:
    static constexpr int boxes = 7;

    explicit WaitingBoard(bool spinAndGo);

    void makeRoomForHostess();  // she speaks at the upper edge

    void turnWheels();
    bool isTurning() const { return !m_wheels.empty(); }
    void stopWheels();  // one after another, from the left
    void celebrate();   // the table is full

private:
    // One of the boxes, counted from 0. It begins to turn at once, unless it has no letter to stop on.
    class CWatinAni {
    public:
        CWatinAni(WaitingBoard& board, int box, std::string letter);
        void stop(StepScope& steps);

    private:
        WaitingBoard& m_board;
        const int m_box;
        const std::string m_letter;
        const std::shared_ptr<CClipEffect> m_wheel;
    };

    Node& showLetter(int box, const std::string& letter);
    void showTip();
    void onDispose() override;

    const bool m_bSpinAndGoMode;
    std::vector<CWatinAni> m_wheels;
    StepScope m_stops;
    ProgressSound m_progressSound{"fx_rt_match_progress"};
};

}  // namespace marovell
