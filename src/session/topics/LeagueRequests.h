#pragma once

#include "VOZ/GDS/Tessaro/Forward.h"
#include "session/PlatformModel.h"

namespace marovell {

// The messages of CLeagueManager.
class LeagueRequests : public virtual PlatformModel {
public:
    void OnGetLeagueInfo_Req();  // the league game in play and the one before
    void onGetLeagueUserRankInfo_Req(const Int64& gameUid);

protected:
    LeagueRequests();

private:
    void OnGetLeagueInfo_Res(const VOZ::GDS::Tessaro::GetSlotTournamentUserGameHistList_Res& answer);
    void onGetLeagueUserRankInfo_Res(const VOZ::GDS::Tessaro::OnUpdateSlotTournamentUserRank_Noti& push);
};

}  // namespace marovell
