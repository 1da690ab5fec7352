#pragma once

#include "mvc/Notifier.h"
#include "session/CLeagueInfo.h"
#include "widgets/LayoutView.h"

namespace marovell {

// Opens the player's league over the whole screen. It welcomes him to his first one, or tells his rank and prize in
// the last and whether he was promoted, demoted or has remained; then his picture lands on his step. Closing or
// sharing ends it and brings the ranking bar.
class CLeagueResultView : public LayoutView, Notifier {
public:
    CLeagueResultView() : LayoutView("leagueresult") {}

    void OnRefresh();  // without a league there is only the bar
    void refreshPhoto();

private:
    struct Outcome;

    void createCommonUI(const CLeagueInfo& now, const Outcome& outcome);
    void onStartAvatarEff();
    void createNewLeague(const CLeagueInfo& now);
    void createRank(const CLeagueInfo& last, const Outcome& outcome);
    void createPrize(const CLeagueInfo& last);
    void createTrail(const CLeagueInfo& now, const CLeagueInfo& last);
    void slideIn(std::string_view id, const std::string& text, Duration delay = 0s);
    void showInformation();
    void close();
};

}  // namespace marovell
