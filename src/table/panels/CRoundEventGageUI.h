#pragma once

#include "display/motion/Tween.h"
#include "table/TablePart.h"

namespace marovell {

// The gauge at the left edge of a free-bet table. Each decision at the table fills it a little, and the hand after it
// has become full pays double. The server decides every value.
class CRoundEventGageUI : public TablePart {
public:
    explicit CRoundEventGageUI(CBlackjackView& view);

    // A light flies to it from the seat, unless that is 0.
    void OnMoveGage(int percent, std::uint32_t seatId);

    // At the start of a hand. Tells whether that is announced as the bonus hand; `shown` is called after the
    // announcement, or else at once.
    bool OnCheckBonusStage(int percent, Task shown);
    void endAnnouncement();  // nothing when it is over

private:
    void moveBar();
    void showLevel();

    std::shared_ptr<Node> m_oBar;
    std::shared_ptr<CClipEffect> m_oBarLight, m_oBonusLight, m_oTableLight, m_oBonusText;
    std::vector<std::shared_ptr<CClipEffect>> m_vFlyLight;  // by seat
    Task m_oCallBackStartGame;
    Tween m_barTween;
    double m_top;  // of what is seen of the bar
    int m_iCurrentPercent = 0;
    bool m_bRoundBonusStage = false;  // is due
};

}  // namespace marovell
