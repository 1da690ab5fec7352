// What the league manager asks the platform server, and hears from it.

#include "VOZ/GDS/Tessaro/GetSlotTournamentUserGameHistList_Req.h"
#include "VOZ/GDS/Tessaro/GetSlotTournamentUserGameHistList_Res.h"
#include "VOZ/GDS/Tessaro/OnUpdateSlotTournamentUserRank_Noti.h"
#include "VOZ/GDS/Tessaro/SlotTournamentRefreshGameUserRank_Delivery.h"
#include "session/CLeagueManager.h"
#include "session/CLobbyModel.h"

namespace marovell {

void CLobbyModel::listenForLeague() {
    hear(*this, &CLobbyModel::OnGetLeagueInfo_Res, &CLobbyModel::onGetLeagueUserRankInfo_Res);
}

void CLobbyModel::OnGetLeagueInfo_Req() {
    auto request = ownRequest<VOZ::GDS::Tessaro::GetSlotTournamentUserGameHistList_Req>();
    request.getCnt = 2;  // the running league and the one before
    send(request);
}

void CLobbyModel::OnGetLeagueInfo_Res(const VOZ::GDS::Tessaro::GetSlotTournamentUserGameHistList_Res& answer) {
    CLeagueManager::GetInstance().ResLeagueInfo(answer);
}

void CLobbyModel::onGetLeagueUserRankInfo_Req(const Int64& gameUid) {
    VOZ::GDS::Tessaro::SlotTournamentRefreshGameUserRank_Delivery request;
    request.uid = ownUid();
    request.gameUid = gameUid;
    send(request);
}

void CLobbyModel::onGetLeagueUserRankInfo_Res(const VOZ::GDS::Tessaro::OnUpdateSlotTournamentUserRank_Noti& push) {
    CLeagueManager::GetInstance().ResUserList(push);
}

}  // namespace marovell
