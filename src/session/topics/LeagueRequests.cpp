#include "session/topics/LeagueRequests.h"

#include "VOZ/GDS/Tessaro/GetSlotTournamentUserGameHistList_Req.h"
#include "VOZ/GDS/Tessaro/GetSlotTournamentUserGameHistList_Res.h"
#include "VOZ/GDS/Tessaro/OnUpdateSlotTournamentUserRank_Noti.h"
#include "VOZ/GDS/Tessaro/SlotTournamentRefreshGameUserRank_Delivery.h"
#include "protocol/CommonConnector.h"
#include "session/CLeagueManager.h"

namespace marovell {

using namespace VOZ::GDS::Tessaro;

LeagueRequests::LeagueRequests() {
    hear(*this, &LeagueRequests::OnGetLeagueInfo_Res, &LeagueRequests::onGetLeagueUserRankInfo_Res);
}

void LeagueRequests::OnGetLeagueInfo_Req() {
    auto request = ownRequest<GetSlotTournamentUserGameHistList_Req>();
    request.getCnt = 2;
    send(request);
}

void LeagueRequests::OnGetLeagueInfo_Res(const GetSlotTournamentUserGameHistList_Res& answer) {
    CLeagueManager::GetInstance().ResLeagueInfo(answer);
}

void LeagueRequests::onGetLeagueUserRankInfo_Req(const Int64& gameUid) {
    SlotTournamentRefreshGameUserRank_Delivery delivery;
    delivery.gameUid = gameUid;
    delivery.uid = ownUid();
    send(delivery);
}

void LeagueRequests::onGetLeagueUserRankInfo_Res(const OnUpdateSlotTournamentUserRank_Noti& push) {
    CLeagueManager::GetInstance().ResUserList(push);
}

}  // namespace marovell
