#pragma once

#include "widgets/Tabs.h"

namespace marovell {

// Explains the league on two tabs, its rules and its prizes. It covers the whole stage, as a child of whoever opens it.
// Its close button only hides it, and then calls back; shown again, it is on the same tab.
class CLeagueInfomationView : public LayoutView {
public:
    static constexpr int STATE_LEAGUE = 1, STATE_PRIZE = 2;

    explicit CLeagueInfomationView(Task oCallback = {});

    // Shows the one that a screen holds, on top of that screen. It is made the first time, with its callback.
    static void showOver(Container& screen, std::shared_ptr<CLeagueInfomationView>& held, Task oCallback = {});

    void createLeagueUI();
    void createPrizeUI();

private:
    Tabs m_tabs;
};

}  // namespace marovell
