#pragma once

#include "pieces/StepScope.h"
#include "widgets/LayoutView.h"

namespace marovell {

class CRankCards;

// A card that lies face down and turns over to show a number: a seat in the draw, a place in a tie-break. Its origin is
// its middle. The player's own has a frame, another colour and a light.
class CRTMCardGroup : public LayoutView {
public:
    CRTMCardGroup(int number, bool mine, Task onTurned = {});

    void onStart(bool withEffects = true);

private:
    void OnCardRotationComplete();
    void onDispose() override;

    const bool m_bMine;
    const std::shared_ptr<CRankCards> m_face;
    Task m_fCallback;
    StepScope m_turn;
};

}  // namespace marovell
