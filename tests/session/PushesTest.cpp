#include <gtest/gtest.h>

#include "GDS/Tessaro/AdminRealTimeMsg_Req.h"
#include "GDS/Tessaro/NotiInfo.h"
#include "VOZ/Common/AliveCheck_Req.h"
#include "VOZ/Common/AliveCheck_Res.h"
#include "VOZ/Common/BanishUser_Ntf.h"
#include "VOZ/Common/Ping_Ntf.h"
#include "VOZ/UserManager/OnUpdateUserLevelExp_Noti.h"
#include "VOZ/UserManager/OnUptateUserPot_Noti.h"
#include "core/SDefine.h"
#include "core/records/SMoneyUpdate.h"
#include "session/SessionWorld.h"
#include "session/topics/MoneyPush.h"

namespace marovell {
namespace {

using namespace VOZ::Common;
using namespace VOZ::UserManager;

using Pushes = Connected;

TEST_F(Pushes, EchoProbesAndKeepTheDelay) {
    AliveCheck_Req probe;
    probe.tick = 4'294'967'295;
    push(probe);
    EXPECT_EQ(server.heard<AliveCheck_Res>()->tick, probe.tick);

    Ping_Ntf delay;
    delay.ping = 42;
    push(delay);
    EXPECT_EQ(CGlobalInfo::getInstance().gs_iNetworkPing(), 42);
}

TEST_F(Pushes, TellOfTheEndOfTheSessionOnce) {
    const std::string elsewhere = "alert Same ID logged in two different locations|";
    BanishUser_Ntf banishment;
    banishment.banishType = 2;
    EXPECT_EQ(push(banishment), "");
    banishment.banishType = 1;
    EXPECT_EQ(push(banishment), elsewhere);
    EXPECT_EQ(push(banishment), "");
    server.connector->close();
    world.loop.advance(1s);
    EXPECT_EQ(listening->take(), "");

    global.clear();
    connect(*facade().gs_oVOZConnector());
    global.gs_bAppActivated(false);
    EXPECT_EQ(push(banishment), "");
    EXPECT_TRUE(global.gs_bErrorDuplicatedLogin());
}

TEST_F(Pushes, LostConnectionsAreTold) {
    for (const auto& [connector, type] : {std::pair(facade().gs_oVOZConnector(), "main_socket_close_voz"),
                                          {facade().gs_oGLSConnector(), "main_socket_close_gls"},
                                          {facade().gs_oGameSock(), "main_socket_close_gameserver"}}) {
        if (!connector->isConnected()) connect(*connector);
        server.connector->close();
        world.loop.advance(1s);
        EXPECT_EQ(listening->take(), std::string("main_socket_close_message ") + type + "|");
    }
}

OnUptateUserPot_Noti payment(std::int64_t total, std::initializer_list<std::pair<const char*, std::int64_t>> changes) {
    OnUptateUserPot_Noti push;
    push.notiInfo.addTotalPotMoney = total;
    for (const auto& [payCode, amount] : changes) {
        auto& change = push.notiInfo.infoList.smallInfoList.emplace_back();
        change.payCode = payCode;
        change.addMoney = amount;
    }
    return push;
}

TEST(MoneyPush, LeavesOutWhatOthersShow) {
    struct Case {
        OnUptateUserPot_Noti push;
        int away, atTable;
    };
    const Case cases[] = {
        {payment(500, {}), 500, 0},
        {payment(500, {{"MEGA_WHEEL", 300}}), 200, 300},
        {payment(500, {{"mega_wheel", 300}}), 500, 300},
        {payment(500000, {{"CF1121000010", 500000}}), 0, 0},
        {payment(700000, {{"CF1121000010", 500000}, {"CF1121000011", 200000}}), 200000, 200000},
        {payment(-50000, {{"CF1121000011", -50000}}), -50000, -50000},
        {payment(1050, {{"CF3111000015", 1000}, {"CF1121000030", 50}}), 0, 50},
        {payment(100, {{"CF1121000107", 100}}), 0, 100},
        {payment(100, {{"CF1121000108", 100}}), 100, 0},
        {payment(100, {{"CF11210001070", 100}}), 100, 100},
    };
    for (const Case& test : cases) {
        EXPECT_EQ(MoneyPush::awayFromTable(test.push.notiInfo), test.away) << test.push.toJsonString();
        EXPECT_EQ(MoneyPush::atTable(test.push.notiInfo), test.atTable) << test.push.toJsonString();
    }
}

TEST_F(Pushes, ChipsReachThePlayerAndHisTable) {
    auto bonus = payment(500, {{"CF1121000011", 500}});
    bonus.notiInfo.totPotMoney = 1500;
    EXPECT_EQ(push(bonus), "main_refresh_myMoney |");
    EXPECT_EQ(global.gs_llRecentPotMoneyFromServer(), 1500);
    EXPECT_EQ(push(payment(500, {{"MEGA_WHEEL", 500}})), "");

    global.gs_strCurrentStage(SDefine::STAGE_GAME);
    EXPECT_EQ(push(bonus), "main_refresh_myMoney |main_to_game_noti MAIN_SET_MONEY_TYPE_REFRESH_IN_GAME|");
    global.gs_oMyInfo().gs_strGameId = SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT;
    EXPECT_EQ(push(bonus), "main_refresh_myMoney |") << "a tournament's stack stays as it is";
}

TEST_F(Pushes, LevelsWaitForTheEndOfTheTable) {
    OnUpdateUserLevelExp_Noti level;
    level.notiInfo.info.level = 5;
    EXPECT_EQ(push(level), "main_refresh_mylevelup |");
    global.gs_strCurrentStage(SDefine::STAGE_GAME);
    level.notiInfo.info.level = 6;
    EXPECT_EQ(push(level), "");
    EXPECT_EQ(global.gs_oMyInfo().gs_strLevel, "5");
}

TEST_F(Pushes, NoticesArePassedOnWhenTheyCanBeRead) {
    GDS::Tessaro::NotiInfo notice;
    notice.notiMsgId = 7;
    EXPECT_EQ(push(notice), "");
    for (const char* const content : {R"({"a":1})", "{}", "[]"}) {
        notice.notiJsonMsg = content;
        EXPECT_EQ(push(notice), "main_voz_noti_from_esseserver 7|");
    }

    GDS::Tessaro::AdminRealTimeMsg_Req banner;
    banner.message = "Hello";
    EXPECT_EQ(push(banner), "dialog_show_notification Hello|");
}

}  // namespace
}  // namespace marovell
