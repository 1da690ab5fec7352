#pragma once

#include "widgets/LayoutView.h"

namespace marovell {

// Covers the screen for three seconds with the badge of the player's new tier: in gold and with fireworks after a
// promotion, else in blue. Then the result of the last league follows.
class CLeagueChangeView : public LayoutView {
public:
    CLeagueChangeView() : LayoutView("leaguechange") {}

    // The result follows as long as the host lives, even when this view has gone by then.
    void OnRefresh(Owner& host);
};

}  // namespace marovell
