#pragma once

#include "core/CCollectionManager.h"
#include "platform/Loop.h"
#include "widgets/LayoutView.h"

namespace marovell {

// How far the player is with a city's pendants: the pendant in its case, how many he owns, and a gauge of the wins
// towards the next one. It slides in at the right edge of the stage, wherever its owner has put it.
//
// After a tournament that was won it begins as things stood before, and then counts the win. When that completes a
// pendant, it asks for the congratulation.
class CPendantView : public LayoutView {
public:
    static constexpr int STATE_LOBBY = 1, STATE_ROUNTRESULT = 2;

    explicit CPendantView(int state);

    void onRefresh(int channel = 1000);  // it shows nothing for a channel without pendants

private:
    using Pendants = CCollectionManager::Pendants;

    void showProgress(Pendants pendants);
    void centreCondition();  // "Win round 2 5 times", whose words are of any length
    void showAllOwned();
    void fillGauge(double share);
    void countWin(Pendants before, Pendants after);
    void play(std::string_view sprite, std::string_view clip, bool repeats = false);
    void later(Duration delay, std::function<void()> step);

    const int m_iState;
};

}  // namespace marovell
