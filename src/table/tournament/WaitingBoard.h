#pragma once

#include "table/tournament/ProgressSound.h"
#include "widgets/LayoutView.h"

namespace marovell {

// The stage on which a tournament waits for its players. Its seven boxes read WAITING, then turn like the wheels of a
// slot machine, and stop on START. That of a round tournament has a tip below them.
class WaitingBoard : public LayoutView {
public:
    static constexpr int boxes = 7;

    explicit WaitingBoard(bool spinAndGo);

    void turnWheels();
    bool isTurning() const { return !m_wheels.empty(); }
    void stopWheels();  // one after another, from the left
    void celebrate();   // the table is full

private:
    // One of the boxes. Where the last word has no letter, nothing turns.
    class CWatinAni {
    public:
        CWatinAni(LayoutView& board, int box);  // from 0; it begins to turn
        void stop(StepScope& steps);

    private:
        LayoutView& m_board;
        const std::string m_letterId;
        const char m_letter;
        const std::shared_ptr<CClipEffect> m_wheel;
    };

    void showTip();
    void onDispose() override;

    const bool m_bSpinAndGoMode;
    std::vector<CWatinAni> m_wheels;
    StepScope m_stops;
    ProgressSound m_progressSound{"fx_rt_match_progress"};
};

}  // namespace marovell
