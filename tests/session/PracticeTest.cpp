// The session against the practice service.
#include "core/CApplicationFacade.h"
#include "driver/Script.h"
#include "driver/SimulatedPlayer.h"
#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "session/CInboxModel.h"
#include "session/CLeagueManager.h"
#include "session/CLogInModel.h"
#include "session/SessionWorld.h"
#include "session/proxies/CJovProxy.h"
#include "state/CChannelListManager.h"
#include "state/CFriendListManager.h"
#include "state/CInboxManager.h"

namespace marovell {
namespace {

// The models alone, without a screen.
class PracticeSignIn : public WithModels {
protected:
    PracticeSignIn() {
        const WorldScope scope(serviceWorld);
        service = std::make_shared<PracticeService>(PracticeService::Settings{.log = [](const std::string&) {}});
    }
    ~PracticeSignIn() override {
        const WorldScope scope(serviceWorld);
        service.reset();
    }

    void openAccount(const std::string& socialId) {
        const WorldScope scope(serviceWorld);
        uid = service->accounts().open(socialId).uid;
        global.gs_bFBLogin(!socialId.empty());
        world.phone.answers["me/friends"] = R"({"data":[{"id":"100000000000002","name":"Friend"}]})";
    }

    // What the shell hears, with "home" for the end of the chain.
    std::string signIn(const std::string& scene) {
        beginSession();
        CFBAPI::getInstance()->clearFBAPI();
        global.gs_oMyInfo().clear();
        SAppInfo& app = global.gs_oMobileAppInfo();
        app.gs_strUID(std::to_string(uid));
        {
            const WorldScope scope(serviceWorld);
            service->play(scene);
            app.gs_iGLSServerPort = service->serverList().port();
            app.gs_strhurnAccessToken = service->platformSessions().give(std::to_string(uid));
        }
        proxy->gs_oLoginModel()->GLSConnect();
        world.loop.advance(7s);
        std::string told = listening->take();
        const std::string home = "gamecommon_changemsg main_loadingtohome|type_event_start_eventpage |";
        if (const auto at = told.find(home); at != told.npos) told.replace(at, home.size(), "home");
        return told;
    }

    TestWorld serviceWorld{world.ground};
    std::shared_ptr<PracticeService> service;
    std::int64_t uid = 0;
};

TEST_F(PracticeSignIn, AGuestAndASocialPlayerGetHome) {
    openAccount("");
    EXPECT_EQ(signIn("normal"), "home");
    EXPECT_TRUE(global.gs_bIsWelcomeBonusRecipient());
    EXPECT_FALSE(CChannelListManager::getInstance().gs_aChannelList().empty());

    openAccount("100000000000001");
    EXPECT_EQ(signIn("veteran"), "dialog_refresh_league_user_list |home");
    EXPECT_EQ(CFriendListManager::getInstance().gs_vFriendListUseThisApp().size(), 2);
    ASSERT_NE(CLeagueManager::GetInstance().GetLeagueInfo(), nullptr);
    EXPECT_FALSE(CLeagueManager::GetInstance().GetLeagueInfo()->UserList().empty());
}

TEST_F(PracticeSignIn, EachStepIsRefusedDelayedCutAndGarbled) {
    const std::string loss = "main_socket_close_message main_socket_close_voz|";
    const std::pair<std::string, std::string> refusals[] = {
        {"GMS_ServerListEx_Req", "alert 93%_essserverlistex_ans fail :1|"},
        {"InitSession_Req", "alert 93%_essinitsessionres fail :1|"},
        {"Auth_Req", "alert 94%_essauthres fail1|"},
        {"GetGameUserMaster_Req", "alert 1531\n156|"},
        {"GetGameUserAssetInfo_Req", "alert 1531\n156|"},
        {"GetUserIdFromFBIdList_Req", "home"},
        {"GetFriendGameInfo_Req", "home"},
        {"GetChannelInfoListAll2_Req", "alert onGetChannelInfoListAllRes1|"},
        {"GetUTCTime_Req", "alert 99% utcTime res fail1|"},
        {"GetPromotionInfoList_Req", "alert 1531\n156|"},
        {"GetSBBoxRewardInfo_Req", "alert 99%+_secretboxRewardInfoRes 1|"},
        {"GetSpecialBonusInfo_Req", loss},
        {"GetUserTutorialInfo_Req", loss},
        {"GetUserConfigEntry_Req", loss + "home"},
        {"GetReverseTaggedList_Req", "home"},
        {"GetTaggedList_Req", "home"},
        {"GetGameUserInfoEx_Req", "home"},
        {"GetCoinMessageList_Req", "alert .onGetUserTutorialInfoRes error 1|"},
    };
    openAccount("100000000000001");
    global.gs_bSecretboxOpen(true);
    for (const auto& [request, refusal] : refusals) {
        SCOPED_TRACE(request);
        const bool isOfList = request == "GMS_ServerListEx_Req";
        EXPECT_EQ(signIn(request + ":refused"), refusal);
        EXPECT_EQ(signIn(request + ":slow"), "home");
        EXPECT_EQ(signIn(request + ":lost"), isOfList ? "main_socket_close_message main_socket_close_gls|" : loss);
        EXPECT_EQ(signIn(request + ":malformed"), "alert 153\n156|");
    }
}

// What no popup of its own shows.
TEST(PracticePayments, ThatArePushedReachTheChipsShown) {
    Script game;
    game.play("player inbox \n do sign-in \n expect wallet");
    const WorldScope scope(game.player().world());
    const auto isPaid = [&](const std::function<void()>& ask) {
        const auto before = game.player().readChips();
        ask();
        game.play("wait 5s \n expect wallet");
        return game.player().readChips() > before;
    };
    EXPECT_TRUE(isPaid([] { CJovModel::current()->sendGetSpecialBonusPrizeInfoReq(); }));

    const auto& coins = CInboxManager::getInstance().gs_vCoinMessageList();
    ASSERT_FALSE(coins.empty());
    CInboxModel& inbox = *CApplicationFacade::getInstance().retrieveProxy<CJovProxy>(CJovProxy::NAME)->gs_oInboxModel();
    EXPECT_TRUE(isPaid([&] { inbox.onAcceptCoinReq(coins.front()->m_strRequestId, 21007); }));
}

}  // namespace
}  // namespace marovell
