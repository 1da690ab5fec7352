#pragma once

#include <cstdint>
#include <string>

#include "GLSServer/Forward.h"
#include "VOZ/Auth/Forward.h"
#include "VOZ/Common/Forward.h"
#include "VOZ/GDS/Tessaro/Forward.h"
#include "VOZ/GDS/Tessaro/GetReverseTaggedList_Res.h"
#include "VOZ/HostManager/Forward.h"
#include "session/PlatformModel.h"
#include "session/login/CFriendListTempStorage.h"

namespace marovell {

// Signs the player in on the platform server, which the server list names, reads all that the home screen needs, and
// hands over to it. Each answer sends the next request; the table of steps tells their order and what the player is
// told when one fails. An answer that can't be read ends the chain on an alert, too. There is no time-out: on an open
// connection every request is answered.
//
// Later it still takes the player's assets, which others ask for, and further pages of his friends.
class CLogInModel : public PlatformModel {
public:
    // How the server list is to choose among the servers.
    static constexpr int SERVERQUERY_BALANCED = 0, SERVERQUERY_LAZY = 1, SERVERQUERY_CROWDING = 2, SERVERQUERY_ALL = 3,
                         SERVERQUERY_GZ_SELECT_CHANNEL = 1000;
    static constexpr int SERVERCODE_VOZ = 1501;  // the platform server, as the list names it

    CLogInModel();

    void GLSConnect();

private:
    enum class Step {
        serverList,
        session,
        proof,
        master,
        assets,
        friends,
        friendIds,
        friendData,
        channels,
        serverTime,
        promotions,
        secretBox,
        timeBonus,
        tutorials,
        avatar,
        taggers,
        tagged,
        invitable,
        inbox,
        home
    };
    struct Rule;
    struct Failure;

    // The frame. A function that begins a step tells whether its request could be sent.
    static const Rule& ruleOf(Step step);
    void begin(Step step);
    void goOnAfter(Step step) { begin(Step(static_cast<int>(step) + 1)); }
    bool isRefused(Step step, std::int64_t errorCode);  // and then the player has been told
    void fail(Step step, const Failure& failure, const std::string& errorCode = {});
    void onUnreadable(const std::string& why);
    bool OnGameDataComplete();
    void showProgress(int text);
    void onDispose() override;

    // login/session.cpp
    bool OnReqVOZListHandler();
    void onPacketVOZServerListExAns(const GLSServer::GMS_ServerListEx_Ans& answer);
    void connectVozAndReqAuth(const GLSServer::ServerStatusEx& server);
    bool OnVOZConnectHandler();
    void onInitVozSessionRes(const VOZ::Common::InitSession_Res& answer);
    bool sendAuthReq();
    void onPacketAuthRes(const VOZ::Auth::Auth_Res& answer);
    bool sendGetGameUserMasterReq();
    void onGetGameUserMasterRes(const VOZ::GDS::Tessaro::GetGameUserMaster_Res& answer);
    bool sendGetGameUserAssetInfoReq();
    void onGetGameUserAssetInfoRes(const VOZ::GDS::Tessaro::GetGameUserAssetInfo_Res& answer);

    // login/friends.cpp
    bool loadFriends();
    void onInitFacebook(bool success, const std::string& text);
    bool sendGetUserIdFromFBIdListReq();
    void onGetUserIdFromFBIdListRes(const VOZ::GDS::Tessaro::GetUserIdFromFBIdList_Res& answer);
    bool sendGetFriendGameInfo_Req();
    void onGetFriendGameInfoRes(const VOZ::GDS::Tessaro::GetFriendGameInfo_Res& answer);
    void storeFriends(const VOZ::GDS::Tessaro::GetFriendGameInfo_Res& answer);
    bool sendGetReverseTaggedListReq();
    void OnGetReversTaggedListRes(const VOZ::GDS::Tessaro::GetReverseTaggedList_Res& answer);
    bool sendGetTaggedListReq();
    void OnGetTaggedListRes(const VOZ::GDS::Tessaro::GetTaggedList_Res& answer);
    bool loadInvitableFriends();

    // login/gameData.cpp
    bool sendGetChannelInfoListAllReq();
    void onGetChannelInfoListAllRes(const VOZ::HostManager::GetChannelInfoListAll2_Res& answer);
    bool sendGetUTCTimeReq();
    void onGetUTCTimeRes(const VOZ::Common::GetUTCTime_Res& answer);
    bool SendPromotionInfoListReq();
    void onGetPromotionInfoListRes(const VOZ::GDS::Tessaro::GetPromotionInfoList_Res& answer);
    bool sendGetSBBoxReqardInfoReq();
    void onGetSBBoxRewardInfoRes(const VOZ::GDS::Tessaro::GetSBBoxRewardInfo_Res& answer);
    bool sendGetSpecialBonusInfoReq();
    void onGetSpecialBonusInfoRes(const VOZ::GDS::Tessaro::GetSpecialBonusInfo_Res& answer);
    bool sendGetUserTutorialInfoReq();
    void onGetUserTutorialInfoRes(const VOZ::GDS::Tessaro::GetUserTutorialInfo_Res& answer);
    bool OnGetUserConfigEntryReq();
    void OnGetUserConfigEntryRes(const VOZ::GDS::Tessaro::GetUserConfigEntry_Res& answer);
    bool onGetCoinMessageList_Req();
    void OnGetGameUserInfoEx_Res(const VOZ::GDS::Tessaro::GetGameUserInfoEx_Res& answer);
    void onGetCoinMessageList_Res(const VOZ::GDS::Tessaro::GetCoinMessageList_Res& answer);

    const std::shared_ptr<CommonConnector> m_oGLSConnector;
    CFriendListTempStorage m_oFriendListTempStorage;
    VOZ::GDS::Tessaro::GetReverseTaggedList_Res m_taggers;  // until it is known whom he has tagged
    bool m_bFriendRemain = false;  // the chain is over: friends who come now are a further page
};

}  // namespace marovell
