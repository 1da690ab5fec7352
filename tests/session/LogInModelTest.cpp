#include "GLSServer/GMS_ServerListEx_Ans.h"
#include "GLSServer/GMS_ServerListEx_Req.h"
#include "Hurn/HostManager/ChannelSubInfo.h"
#include "VOZ/Auth/Auth_Req.h"
#include "VOZ/Auth/Auth_Res.h"
#include "VOZ/Common/GetUTCTime_Req.h"
#include "VOZ/Common/GetUTCTime_Res.h"
#include "VOZ/Common/InitSession_Req.h"
#include "VOZ/Common/InitSession_Res.h"
#include "VOZ/GDS/Tessaro/GetCoinMessageList_Req.h"
#include "VOZ/GDS/Tessaro/GetCoinMessageList_Res.h"
#include "VOZ/GDS/Tessaro/GetFriendGameInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetFriendGameInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetGameUserAssetInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetGameUserAssetInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetGameUserInfoEx_Req.h"
#include "VOZ/GDS/Tessaro/GetGameUserInfoEx_Res.h"
#include "VOZ/GDS/Tessaro/GetGameUserMaster_Req.h"
#include "VOZ/GDS/Tessaro/GetGameUserMaster_Res.h"
#include "VOZ/GDS/Tessaro/GetPromotionInfoList_Req.h"
#include "VOZ/GDS/Tessaro/GetPromotionInfoList_Res.h"
#include "VOZ/GDS/Tessaro/GetReverseTaggedList_Req.h"
#include "VOZ/GDS/Tessaro/GetReverseTaggedList_Res.h"
#include "VOZ/GDS/Tessaro/GetSBBoxRewardInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetSBBoxRewardInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetSpecialBonusInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetSpecialBonusInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetTaggedList_Req.h"
#include "VOZ/GDS/Tessaro/GetTaggedList_Res.h"
#include "VOZ/GDS/Tessaro/GetUserConfigEntry_Req.h"
#include "VOZ/GDS/Tessaro/GetUserConfigEntry_Res.h"
#include "VOZ/GDS/Tessaro/GetUserIdFromFBIdList_Req.h"
#include "VOZ/GDS/Tessaro/GetUserIdFromFBIdList_Res.h"
#include "VOZ/GDS/Tessaro/GetUserTutorialInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetUserTutorialInfo_Res.h"
#include "VOZ/GDS/Tessaro/SetWebAccessTime_Dlv.h"
#include "VOZ/HostManager/GetChannelInfoListAll2_Req.h"
#include "VOZ/HostManager/GetChannelInfoListAll2_Res.h"
#include "core/CCollectionManager.h"
#include "core/CSpecialBonusManager.h"
#include "core/CTutorialInfoManager.h"
#include "core/time/CTimeManager.h"
#include "session/CLogInModel.h"
#include "session/CMegaWheelManager.h"
#include "session/SessionWorld.h"
#include "state/CChannelListManager.h"
#include "state/CFriendListManager.h"
#include "state/CInboxManager.h"
#include "state/CMissionManager.h"

namespace marovell {
namespace {

using namespace GLSServer;
using namespace VOZ::Auth;
using namespace VOZ::Common;
using namespace VOZ::HostManager;
using namespace VOZ::GDS::Tessaro;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::IsEmpty;

class LogInModel : public WithModels {
protected:
    LogInModel() {
        addServer(1500, 1);
        addServer(1501, server.listener->port());
        addServer(1501, 1);
        assets.seqKey = 9;
    }

    void addServer(int kind, std::uint32_t port) {
        ServerStatusEx& status = list.sv_list.emplace_back();
        status.nKind = kind;
        status.nPort = port;
    }
    void offer(const std::string& key, int val1 = 0, int val2 = 0, std::int64_t money = 0) {
        auto& promotion = promotions.promotionInfoList.infoList.emplace_back();
        promotion.key = key;
        promotion.val1 = val1;
        promotion.val2 = val2;
        promotion.bonusMoney = money;
    }

    // He is "1" in the social network. Of his friends there, "2" is rich and "3" has no account.
    void beSocial() {
        global.gs_bFBLogin(true);
        master.gameUserMaster.userId.fbid = "1";
        master.gameUserMaster.userId.accountSite = 1;
        world.phone.answers["me/friends"] = R"({"data":[{"id":"2","name":"Bo"},{"id":"3","name":"Cy"}]})";
        for (const auto& [fbid, uid] : {std::pair("1", 12345), {"2", 22}, {"3", 0}}) {
            auto& id = friendIds.userIdList.userIds.emplace_back();
            id.fbid = fbid;
            id.userKey.uid = uid;
        }
        auto& rich = friendData.useAppFriendGameInfoList.useAppFriendGameInfos.emplace_back();
        rich.gameUser.userKey.uid = 22;
        rich.gameUser.gameUserAssetInfo.totalMoney = 900;
        rich.gameUser.gameUserAssetInfo.level = 7;
        rich.lastSentDateGiftInvateFriend = 77;
    }

    // What the player is told, and others of the shell.
    std::string signIn() {
        beginSession();
        CFBAPI::getInstance()->clearFBAPI();
        server.take();
        proxy->gs_oLoginModel()->GLSConnect();
        return settle();
    }

    GMS_ServerListEx_Ans& list = server.on<GMS_ServerListEx_Req, GMS_ServerListEx_Ans>();
    InitSession_Res& session = server.on<InitSession_Req, InitSession_Res>();
    Auth_Res& proof = server.on<Auth_Req, Auth_Res>();
    GetGameUserMaster_Res& master = server.on<GetGameUserMaster_Req, GetGameUserMaster_Res>();
    GetGameUserAssetInfo_Res& assets = server.on<GetGameUserAssetInfo_Req, GetGameUserAssetInfo_Res>();
    GetUserIdFromFBIdList_Res& friendIds = server.on<GetUserIdFromFBIdList_Req, GetUserIdFromFBIdList_Res>();
    GetFriendGameInfo_Res& friendData = server.on<GetFriendGameInfo_Req, GetFriendGameInfo_Res>();
    GetChannelInfoListAll2_Res& channels = server.on<GetChannelInfoListAll2_Req, GetChannelInfoListAll2_Res>();
    GetUTCTime_Res& time = server.on<GetUTCTime_Req, GetUTCTime_Res>();
    GetPromotionInfoList_Res& promotions = server.on<GetPromotionInfoList_Req, GetPromotionInfoList_Res>();
    GetSBBoxRewardInfo_Res& boxes = server.on<GetSBBoxRewardInfo_Req, GetSBBoxRewardInfo_Res>();
    GetSpecialBonusInfo_Res& bonus = server.on<GetSpecialBonusInfo_Req, GetSpecialBonusInfo_Res>();
    GetUserTutorialInfo_Res& tutorials = server.on<GetUserTutorialInfo_Req, GetUserTutorialInfo_Res>();
    GetUserConfigEntry_Res& avatar = server.on<GetUserConfigEntry_Req, GetUserConfigEntry_Res>();
    GetReverseTaggedList_Res& taggers = server.on<GetReverseTaggedList_Req, GetReverseTaggedList_Res>();
    GetTaggedList_Res& tagged = server.on<GetTaggedList_Req, GetTaggedList_Res>();
    GetGameUserInfoEx_Res& statistics = server.on<GetGameUserInfoEx_Req, GetGameUserInfoEx_Res>();
    GetCoinMessageList_Res& inbox = server.on<GetCoinMessageList_Req, GetCoinMessageList_Res>();
};

const std::string signedIn = "gamecommon_changemsg main_loadingtohome|type_event_start_eventpage |";

TEST_F(LogInModel, ProvesWhoThePlayerIsAndReadsHisRecords) {
    SAppInfo& app = global.gs_oMobileAppInfo();
    app.gs_strhurnAccessToken = "token";
    app.gs_iStoreType = 2;
    app.gs_nWebAccessKey = 4'294'967'296 + 4'000'000'000.5;
    proof.uid = 12345;
    master.gameUserMaster.userId.name = "Pia";
    master.gameUserMaster.username = "another";
    assets.gameUserAssetInfo.totalMoney = 9'007'199'254'740'993;
    assets.gameUserAssetInfo.level = 3;
    assets.gameUserAssetInfo.minLevelExp = 270;
    assets.gameUserAssetInfo.maxLevelExp = 470;
    EXPECT_EQ(signIn(), signedIn);
    EXPECT_EQ(server.take(),
              "GMS_ServerListEx_Req InitSession_Req Auth_Req SetWebAccessTime_Dlv GetGameUserMaster_Req "
              "GetGameUserAssetInfo_Req GetChannelInfoListAll2_Req GetUTCTime_Req GetPromotionInfoList_Req "
              "SetUserLanguage_Req GetSpecialBonusInfo_Req GetUserTutorialInfo_Req GetUserConfigEntry_Req "
              "GetReverseTaggedList_Req GetTaggedList_Req GetGameUserInfoEx_Req GetCoinMessageList_Req ");

    EXPECT_EQ(server.heard<GMS_ServerListEx_Req>()->nKind, 1501);
    EXPECT_EQ(server.heard<InitSession_Req>()->uid, 12345);
    EXPECT_EQ(server.heard<Auth_Req>()->accessToken, "token");
    EXPECT_EQ(server.heard<Auth_Req>()->marketType, 2);
    EXPECT_EQ(server.heard<SetWebAccessTime_Dlv>()->webAccessTime, 4'000'000'000);
    EXPECT_EQ(server.heard<GetGameUserAssetInfo_Req>()->seqKey, 9);
    EXPECT_EQ(server.heard<GetGameUserAssetInfo_Req>()->userKey.uid, 12345);

    const SMyInfo& player = global.gs_oMyInfo();
    EXPECT_EQ(player.gs_strName, "Pia");
    EXPECT_EQ(player.gs_strUserName, "Pia");
    EXPECT_EQ(player.gs_llTotalMoney.toString(), "9007199254740993");
    EXPECT_EQ(player.gs_strLevel, "3");
    EXPECT_EQ(player.gs_llMinLevelExp, 270);
    EXPECT_EQ(player.gs_llMaxLevelExp, 470);
    EXPECT_EQ(global.gs_strHurnUID(), "12345");
}

TEST_F(LogInModel, KeepsWhatTheHomeScreenNeeds) {
    channels.blackjackRoundChannelList.emplace_back().channelCode = 1000;
    channels.blackjackMegaChannelList.emplace_back();
    channels.BlackjackChannelList.emplace_back().Bet.Min = 500;
    time.currentUTCTimeTick = 2'147'483'647;
    bonus.specialBonusInfo.remainTime = 60;
    tutorials.userTutorialInfos.userTutorialInfoList.emplace_back().key = "TT_BLACKJACK";
    tutorials.userTutorialInfos.userTutorialInfoList.back().status = 1;
    avatar.result.value = "p_avatar_default_12";
    auto& games = statistics.gameUserEx.gameUserInfoExs.gameUserInfoExList;
    games.resize(2);
    games[1].gameId = "BLACKJACK";
    games[1].RTMWinCnt2002 = 4;
    inbox.coinList.userInboxMessageInfoList.resize(1);
    inbox.coinList.tournamentNotiList.emplace_back().prizeMoney = 100;
    ASSERT_EQ(signIn(), signedIn);

    const auto& known = CChannelListManager::getInstance().gs_aChannelList();
    ASSERT_EQ(known.size(), 2);
    EXPECT_EQ(known[0].gs_strGameId, "BLACKJACK");
    EXPECT_EQ(known[0].gs_oInfo->Bet.Min, 500);
    EXPECT_EQ(known[1].gs_strGameId, "BLACKJACK-ROUND");
    EXPECT_EQ(CTimeManager::getInstance().getCurrentUTCTime() / 10s, 214'748'364);
    EXPECT_FALSE(CSpecialBonusManager::getInstance().gs_bTimeBonus());
    EXPECT_EQ(CTutorialInfoManager::getInstance().getTutorialStatus("TT_BLACKJACK"), 1);
    EXPECT_EQ(global.gs_oMyInfo().gs_iCurrentAvataId, 12);
    EXPECT_EQ(CCollectionManager::getInstance().getPendantInfo(2002)->gs_nWinCount, 4);
    EXPECT_EQ(CInboxManager::getInstance().gs_vAdminMessageList().size(), 2);

    channels.BlackjackChannelList[0].Bet.Min = 600;
    ASSERT_EQ(signIn(), signedIn);
    ASSERT_EQ(known.size(), 2);
    EXPECT_EQ(known[0].gs_oInfo->Bet.Min, 600);
}

TEST_F(LogInModel, RanksASocialPlayerAmongHisFriends) {
    beSocial();
    for (int login = 0; login < 2; ++login) {
        ASSERT_EQ(signIn(), signedIn);
        EXPECT_THAT(server.heard<GetUserIdFromFBIdList_Req>()->fbidList, ElementsAre("2", "3", "1"));
        EXPECT_EQ(server.heard<GetFriendGameInfo_Req>()->useAppFriendList.userIds.size(), 2);
        EXPECT_THAT(server.heard<GetPromotionInfoList_Req>()->fbidList, ElementsAre("1", "2", "3"));
        const auto& friends = CFriendListManager::getInstance().gs_vFriendListUseThisApp();
        ASSERT_EQ(friends.size(), 2);
        EXPECT_EQ(friends[0]->m_llTotalMoney, 900);
        EXPECT_EQ(friends[0]->m_iLevel, 7);
        EXPECT_EQ(friends[0]->m_iLastDateSentSendGift, 77);
        EXPECT_EQ(friends[1]->m_llUID, 12345);
    }

    global.gs_bWeb(true);
    EXPECT_EQ(signIn(), "wait|stop|" + signedIn) << "on the web he waits for those whom he can invite";

    world.phone.answers.clear();
    EXPECT_THAT(signIn(), HasSubstr("alert facebookinit fail errorCode"));

    global.gs_bFBLogin(false);
    ASSERT_EQ(signIn(), signedIn);
    EXPECT_THAT(server.heard<GetPromotionInfoList_Req>()->fbidList, IsEmpty()) << "a guest has no friends there";
}

TEST_F(LogInModel, AddsAFurtherPageOfFriendsWithoutGoingThroughTheChainAgain) {
    beSocial();
    ASSERT_EQ(signIn(), signedIn);
    world.phone.answers["me/friends"] = R"({"data":[{"id":"4","name":"Di"}]})";
    friendIds.userIdList.userIds.resize(1);
    friendIds.userIdList.userIds[0].fbid = "4";
    friendIds.userIdList.userIds[0].userKey.uid = 44;
    const auto nextPage = [this] {
        server.take();
        CFBAPI::getInstance()->GetCallRemainFriendList();
        return settle();
    };
    const auto& friends = CFriendListManager::getInstance().gs_vFriendListUseThisApp();

    EXPECT_EQ(nextPage(), "main_friendlist_refresh |");
    EXPECT_EQ(server.take(), "GetUserIdFromFBIdList_Req GetFriendGameInfo_Req ");
    EXPECT_THAT(server.heard<GetUserIdFromFBIdList_Req>()->fbidList, ElementsAre("4"))
        << "he himself is not added again";
    EXPECT_EQ(friends.size(), 3);

    friendData.errorCode = 1;
    EXPECT_EQ(nextPage(), "main_friendlist_refresh |");
    friendIds.errorCode = 1;
    EXPECT_EQ(nextPage(), "");
    EXPECT_EQ(server.take(), "GetUserIdFromFBIdList_Req ");
    EXPECT_EQ(friends.size(), 3);
    world.phone.answers.clear();
    EXPECT_THAT(nextPage(), HasSubstr("alert facebookinit fail errorCode"));
}

TEST_F(LogInModel, EachFailedStepTellsThePlayerAndEndsTheChain) {
    struct Case {
        std::function<void()> fail;
        std::string told;
        std::string_view lastRequest, networkState = {};
    };
    const std::string loss = "main_socket_close_message main_socket_close_voz";
    offer("SECRETBOX_ON");
    // clang-format off
    const Case cases[] = {
        {[&] { inbox.errorCode = 1; }, "alert .onGetUserTutorialInfoRes error 1", "GetCoinMessageList_Req "},
        {[&] { tutorials.errorCode = 2; }, loss, "GetUserTutorialInfo_Req "},
        {[&] { bonus.errorCode = 3; }, loss, "GetSpecialBonusInfo_Req "},
        {[&] { boxes.errorCode = 4; }, "alert 99%+_secretboxRewardInfoRes 4", "GetSBBoxRewardInfo_Req "},
        {[&] { promotions.errorCode = 5; }, "alert 1535\n156", "SetUserLanguage_Req "},
        {[&] { time.errorCode = 6; }, "alert 99% utcTime res fail6", "GetUTCTime_Req ", "stage__GetUTCTime_Req_Fail"},
        {[&] { channels.errorCode = 7; }, "alert onGetChannelInfoListAllRes7", "All2_Req ",
         "stage_GetChannelInfoListAll_Req_Fail"},
        {[&] { assets.errorCode = 7; }, "alert 1537\n156", "AssetInfo_Req ", "stage_GetGameUserAssetInfo_Req_Fail"},
        {[&] { master.errorCode = 6; }, "alert 1536\n156", "Master_Req ", "stage_GetGameUserMaster_Req_Fail"},
        {[&] { proof.errorCode = 5; }, "alert 94%_essauthres fail5", "Auth_Req ", "stage_Auth_Req_Fail"},
        {[&] { proof.errorCode = 786695; }, "alert DUPLICATE_CONNECT", "Auth_Req ", "stage_Auth_Req_Fail"},
        {[&] { session.errorCode = 4; }, "alert 93%_essinitsessionres fail :4", "InitSession_Req ",
         "stage_InitSession_Req_Fail"},
        {[&] { list.sv_list[1].nPort = 1; }, "alert Network connection was lost.", "Ex_Req ", "stage_voz_connect_start"},
        {[&] { list.sv_list[1].nPort += 65536; }, "alert VOZServer Connection failed", "Ex_Req "},
        {[&] { list.sv_list.resize(1); }, "alert essserverlistex_ans fail", "Ex_Req "},
        {[&] { list.nLastError = 3; }, "alert 93%_essserverlistex_ans fail :3", "Ex_Req ",
         "stage_GMS_ServerListEx_Req_Fail"},
        {[&] { server.listener.reset(); }, "alert GLSServer IO Error", "", "stage_gls_connect"},
        {[&] { global.gs_oMobileAppInfo().gs_iGLSServerPort = 65536 + 9000; }, loss + "|alert 93%_glsconnect fail", ""},
    };
    // clang-format on
    for (const Case& test : cases) {
        test.fail();
        EXPECT_EQ(signIn(), test.told + "|");
        EXPECT_THAT(server.take(), EndsWith(std::string(test.lastRequest))) << test.told;
        if (!test.networkState.empty()) EXPECT_EQ(global.gs_strNetworkState(), test.networkState);
        if (test.told == loss) continue;
        listening->press();
        EXPECT_EQ(listening->take(), "goto_firstpage |");
    }
}

TEST_F(LogInModel, GoesOnWithoutWhatThePlayerCanDoWithout) {
    beSocial();
    tagged.gameUserList.gameUsers.resize(1);
    for (std::uint32_t* const errorCode :
         {&taggers.errorCode, &statistics.errorCode, &tagged.errorCode, &friendData.errorCode, &friendIds.errorCode}) {
        *errorCode = 5;
        EXPECT_EQ(signIn(), signedIn);
    }
    CFriendListManager& friends = CFriendListManager::getInstance();
    EXPECT_TRUE(friends.gs_vFriendListUseThisApp().empty());
    EXPECT_TRUE(friends.gs_vGameFriendRequestThisApp().empty()) << "whom he has tagged may be a buddy";
    avatar.errorCode = 5;
    EXPECT_EQ(signIn(), "main_socket_close_message main_socket_close_voz|" + signedIn);
}

TEST_F(LogInModel, TurnsPromotionsIntoWhatThePopupsRead) {
    offer("WELCOME_BONUS", 0, 0, 100);
    offer("BR_WELCOMEBACK", 0, 0, 200);
    offer("DAILY_BONUS", 3, 2, 600);
    offer("WEEKLY_BONUS", 5, 1, 700);
    offer("INVITE_BONUS", 4, 100);
    offer("FANPAGE_LIKE", 0, 0, 800);
    offer("MEGA_WHEEL", 2);
    offer("TODAY_PURCHASE_COUNT_MEGAWHEEL", 1);
    offer("WEEKLY_TOP100_SEASON_7", -5);
    offer("PROMOTION_HALLOWEEN_LEVELUP_BONUS_3", 90);
    offer("RATE_US");
    offer("IS_FIRST_BUY_BUTTON");
    offer("IS_SPECIAL_OFFER_BUTTON", 30);
    assets.gameUserAssetInfo.level = 4;
    ASSERT_EQ(signIn(), signedIn);
    EXPECT_THAT(server.take(), HasSubstr("GetSpecialBonusInfo_Req GetSlotTournamentUserGameHistList_Req "));

    const CSpecialBonusManager& countdowns = CSpecialBonusManager::getInstance();
    const CMissionManager& missions = CMissionManager::getinstance();
    EXPECT_EQ(global.gs_llWelcomeBonusMoney(), 200);
    EXPECT_EQ(global.gs_iDailyBonusMoney(), 600);
    EXPECT_EQ(global.gs_iWeeklyCurrentDay(), 5);
    EXPECT_TRUE(global.gs_bWeeklyBouns() && global.gs_bRateshow());
    EXPECT_EQ(missions.gs_iCurrentInviteMissionType(), 5);
    EXPECT_FALSE(global.gs_bLoginShowInviteFrinend());
    EXPECT_FALSE(global.gs_bAlreadyFanPageLike());
    EXPECT_FALSE(CFBAPI::getInstance()->gs_bIsFanPageLikeUser());
    EXPECT_EQ(CMegaWheelManager::GetInstance().Coin(), 2);
    EXPECT_EQ(CMegaWheelManager::GetInstance().Count(), 1);
    EXPECT_EQ(countdowns.gs_iTop100Season(), 7);
    EXPECT_EQ(countdowns.gs_iRemainTop100Time(), 0);
    EXPECT_EQ(countdowns.gs_iRemainPromotionTime(), 89);
    EXPECT_TRUE(missions.gs_bEventMission());
    EXPECT_EQ(countdowns.gs_iSpecialOfferTime(), 29);
    EXPECT_TRUE(global.gs_bGreetingPackage() && global.gs_bSpecialPackage());

    promotions.Clear();
    offer("INVITE_BONUS", 3, 150);
    offer("WEEKLY_BONUS", 5);
    ASSERT_EQ(signIn(), signedIn);
    EXPECT_EQ(missions.gs_iCurrentInviteMissionType(), 3);
    EXPECT_FALSE(global.gs_bGreetingPackage() || global.gs_bSpecialPackage());
    EXPECT_FALSE(global.gs_bWeeklyBouns() || global.gs_bRateshow());
    EXPECT_TRUE(global.gs_bAlreadyFanPageLike());
}

TEST_F(LogInModel, LeavesLaterAnswersToThoseWhoAsk) {
    ASSERT_EQ(signIn(), signedIn);
    for (const auto& [request, told] :
         {std::pair(10, "main_changemsg main_myinfoupdate_using_globalinfo|"), {11, ""}}) {
        assets.seqKey = request;
        assets.gameUserAssetInfo.totalMoney = 100 * request;
        EXPECT_EQ(push(assets), told);
        EXPECT_EQ(global.gs_oMyInfo().gs_llTotalMoney, 100 * request);
    }
    model().onGetInboxListEx_req();
    EXPECT_EQ(settle(), "wait|stop|dialog_inboxopen |");
}

TEST_F(LogInModel, HearsNothingOnceItIsDisposed) {
    proxy->gs_oLoginModel()->GLSConnect();
    proxy->dispose();
    world.loop.advance(30s);
    EXPECT_EQ(listening->take(), "");
}

}  // namespace
}  // namespace marovell
