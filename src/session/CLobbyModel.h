#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "VOZ/Auth/Forward.h"
#include "VOZ/GDS/Tessaro/Forward.h"
#include "VOZ/HostManager/Forward.h"
#include "session/PlatformModel.h"

namespace marovell {

class BigInt;
class CCommonProxy;
struct SReqTabliListInfo;

// Takes the player from a channel to a game server. It finds a table that he can join or has one made, looks up where
// it is played, and hands it to the common proxy; when the shell then asks for it, it fetches a token and connects.
// Each failure sends him home, and none is tried again from here.
class CLobbyModel : public PlatformModel {
public:
    // How a table is found: among those that are played, made for him, or recommended by the server.
    static constexpr std::string_view TYPE_NORMAL = "normal", TYPE_NEW = "new", TYPE_TUTORIAL = "tutorial",
                                      TYPE_ALL = "all", TYPE_FRIEND = "friend";

    explicit CLobbyModel(CCommonProxy& proxy);

    void onSelectChannel(std::string_view gameId, int channel, int recommendType = 0,
                         std::string_view type = TYPE_NORMAL);
    void onGetTablelist(int channel);  // of the player's game
    void EnterTableByTableUID(const BigInt& tableUid, int seatIndex = 0);
    void ReceiveTableInfoReq(const BigInt& tableUid, std::uint32_t seqKey);
    void onGetHurnAccessToKenReq();

    // Enter the table that the server recommends: in the player's channel, in any, or where his friends are.
    void onGetAllChannelRecommendedTableInfoReq(std::string_view gameId, int channel, int recommendType = 0);
    void onGetFriendChannelRecommendTableInfoReq(std::string_view gameId, int channel, int recommendType = 0);

    // For the league manager, which gets the answers.
    void OnGetLeagueInfo_Req();
    void onGetLeagueUserRankInfo_Req(const Int64& gameUid);

    // Nobody here calls these.
    void onGetRecommendedTableInfoReq(int recommendType = 0, std::string_view subGameId = {});
    // Pages of the list of tables, which go to the CTableListManager.
    void onRecvGetTableListByRecommendChannelReq1(const SReqTabliListInfo& page);
    void onRecvTableListByFriendListReq(const SReqTabliListInfo& page);
    void onGetTableListByRankingReq1(const SReqTabliListInfo& page);
    void onGetTableListByRankingRes(const VOZ::GDS::Tessaro::GetTableListByRanking_Res& answer);

private:
    void onGetTableRes(const VOZ::HostManager::GetTableList_Res& answer);
    void CreateTable(std::string_view gameId, int channel, int maxPlayers, std::string_view name = {});
    void onGetMoreTable_Res(const VOZ::GDS::Tessaro::GetMoreTable_Res& answer);
    void ReceiveTableInfoRes(const VOZ::HostManager::GetTable_Res& answer);
    void onRecvGetHurnAccessTokenRes(const VOZ::Auth::GetHurnAccessToken_Res& answer);

    void listenForLists();
    template <class Answer>
    void enterRecommended(const Answer& answer);
    void onGetRecommendedTableInfoRes(const VOZ::GDS::Tessaro::GetRecommendedTableInfo_Res& answer);
    void onGetAllChannelRecommendedTableInfoRes(const VOZ::GDS::Tessaro::GetAllChannelRecommendedTableInfo_Res& answer);
    void onGetFriendChannelRecommendTableInfoRes(
        const VOZ::GDS::Tessaro::GetFriendChannelRecommendedTableInfo_Res& answer);
    template <class Answer>
    void keepPage(const Answer& answer, int order);
    void onRecvGetTableListByRecommendChannelRes(const VOZ::GDS::Tessaro::GetTableListByRecommendChannel_Res& answer);
    void onRecvGetTableListByFriendListRes(const VOZ::GDS::Tessaro::GetTableListByFriendList_Res& answer);

    void listenForLeague();
    void OnGetLeagueInfo_Res(const VOZ::GDS::Tessaro::GetSlotTournamentUserGameHistList_Res& answer);
    void onGetLeagueUserRankInfo_Res(const VOZ::GDS::Tessaro::OnUpdateSlotTournamentUserRank_Noti& push);

    void failPlayNow();
    void onGotoHomeScene();
    void showAlert(int place, int adviceText);

    CCommonProxy& m_proxy;
};

}  // namespace marovell
