#pragma once

#include "table/TablePart.h"

namespace marovell {

// What the table shows beside the game itself: emoticons, the progress of missions, level-ups, and the league's bar.
class TableNotices : public TablePart {
public:
    explicit TableNotices(CBlackjackView& view);

    void ShowEmoticon(const SUserChat& chat);

    // Shows the missions that have moved on in this hand, one after another; tells whether there are any.
    bool missionProcess();
    void onMissionRefresh() { missionProcess(); }

    void ShowLevelUpWindow();

    void followAvatar();  // with the picture of the player's own seat

    // The league's bar has gone "up", or has come "down" over the dealer's total.
    void ChangeLeagueView(const std::string& direction);

    void ChangeLange();  // seats and dealer read their words anew

private:
    void onDispose() override;
};

}  // namespace marovell
