#pragma once

#include "pieces/StepScope.h"
#include "widgets/LayoutView.h"

namespace marovell {

class CRTMCardGroup;
struct SPlayerInfo;

// A player in the row of the matching screen: his picture, his name, and the card that draws his seat.
class CPlayer : public LayoutView {
public:
    // `seat` is where his picture will be at the table.
    CPlayer(const SPlayerInfo& player, bool mine, Point seat, Task onCardTurned);

    void turnCard();
    void OnStartPlayerPosition(Task onArrived);  // the picture alone flies to the seat

private:
    void onDispose() override;

    const std::shared_ptr<CRTMCardGroup> m_card;
    const Point m_seat;
    StepScope m_motion;
};

}  // namespace marovell
