#include "FBCommon/Channel/JoinTable_Ans.h"
#include "Service/Lobby/Login_Ans.h"
#include "Service/Lobby/Login_Req.h"
#include "VOZ/Auth/GetHurnAccessToken_Req.h"
#include "VOZ/Auth/GetHurnAccessToken_Res.h"
#include "VOZ/GDS/Tessaro/GetAllChannelRecommendedTableInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetAllChannelRecommendedTableInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetMoreTable_Req.h"
#include "VOZ/GDS/Tessaro/GetMoreTable_Res.h"
#include "VOZ/GDS/Tessaro/GetTableListByFriendList_Req.h"
#include "VOZ/GDS/Tessaro/GetTableListByFriendList_Res.h"
#include "VOZ/HostManager/GetChannelInfoListAll2_Req.h"
#include "VOZ/HostManager/GetChannelInfoListAll2_Res.h"
#include "VOZ/HostManager/GetTableList_Req.h"
#include "VOZ/HostManager/GetTableList_Res.h"
#include "VOZ/HostManager/GetTable_Req.h"
#include "VOZ/HostManager/GetTable_Res.h"
#include "service/MessageClient.h"
#include "tables/Casino.h"

namespace marovell::tables {
namespace {

using namespace VOZ::GDS::Tessaro;
using namespace VOZ::HostManager;
using FBCommon::Channel::JoinTable_Ans;
using Service::Lobby::Login_Ans;
using testing::ElementsAre;

class Entrance : public testing::Test, public Casino {
protected:
    int resultOfLogin(const std::string& playerId, const std::string& token) {
        TableClient& client = person();
        Service::Lobby::Login_Req login;
        login.strPlayerId = playerId;
        login.strPlayerPwd = token;
        client.connect(service->game().port(), {client, [&] { client.send(login); }});
        return next<Login_Ans>(client).eResult;
    }
    int resultOfJoin(TableClient& client) { return next<JoinTable_Ans>(enter(client, {})).eResult; }

    TableClient& ann = person();
};

TEST_F(Entrance, ALoginNeedsTheTokenThatThePlatformGaveThisPlayerForTables) {
    const std::string token = service->gameSessions().give(ann.id);
    EXPECT_EQ(resultOfLogin("2", token), wrongToken);
    EXPECT_EQ(resultOfLogin("", ""), wrongToken);
    EXPECT_EQ(resultOfLogin(ann.id, service->platformSessions().give(ann.id)), wrongToken);
    EXPECT_EQ(resultOfLogin(ann.id, token), accepted);
    EXPECT_EQ(clients.back().last<Login_Ans>().strLevelName, "30");
    service->play("maintenance");
    EXPECT_EQ(resultOfLogin(ann.id, token), maintenance);

    clients.back().sit(1);
    EXPECT_EQ(next<SitDown_Ans>(clients.back()).eResult, outOfTurn);
    wait(31s);
    EXPECT_EQ(service->game().connections().sessions().size(), 0U);
}

TEST_F(Entrance, ASecondLoginIsAnExit) {
    open(rio);
    next<SitDownAll_Noti>(enter(ann, 0));
    EXPECT_EQ(resultOfLogin(ann.id, service->gameSessions().give(ann.id)), accepted);
    wait(1s);
    EXPECT_TRUE(ann.closed);
    EXPECT_EQ(openChips(ann), 0);
    EXPECT_EQ(service->game().directory().size(), 0U);
}

TEST_F(Entrance, SoIsASignInAtThePlatform) {
    open(rio);
    next<SitDownAll_Noti>(enter(ann, 0));
    const std::string tableToken = service->gameSessions().give(ann.id);
    MessageClient otherDevice(world);
    EXPECT_EQ(otherDevice.signIn(*service, ann.uid, service->platformSessions().give(ann.id)), 0);
    wait(1s);
    EXPECT_TRUE(ann.closed);
    EXPECT_EQ(openChips(ann), 0);
    EXPECT_EQ(resultOfLogin(ann.id, tableToken), wrongToken);
}

// The tutorial gives a level to whoever leaves it, too.
TEST_F(Entrance, ASignInPaysAlsoWhatTheTableThatItEndsHasStillOwed) {
    economy().players.setLevel(ann.uid, 1);
    open(tutorial);
    next<SitDownAll_Noti>(enter(ann, 2));
    MessageClient otherDevice(world);
    EXPECT_EQ(otherDevice.signIn(*service, ann.uid, service->platformSessions().give(ann.id)), 0);
    EXPECT_EQ(wallet(ann), 120_K);
}

TEST_F(Entrance, ATableAdmitsOnlyWhoCanPlayThere) {
    open(lasVegas);
    EXPECT_EQ(resultOfJoin(person(1_M, 2)), notQualified);
    EXPECT_EQ(resultOfJoin(person(299_K)), notQualified);
    open(lasVegasFinal);
    EXPECT_EQ(resultOfJoin(person(1_M)), notQualified);
    open(novice);
    EXPECT_EQ(resultOfJoin(person(4_K)), notQualified);
    for (const Result result : {accepted, accepted, accepted, tableClosed}) EXPECT_EQ(resultOfJoin(person()), result);

    open(novice, "private");
    EXPECT_EQ(resultOfJoin(person()), tableClosed);
    EXPECT_EQ(resultOfJoin(ann), accepted);
    EXPECT_EQ(next<RoomInfo_Noti>(ann).lstGamePlayerInfo.size(), 1U);

    open(rio);
    next<SitDownAll_Noti>(enter(person(), 0));
    EXPECT_EQ(resultOfJoin(person()), tableClosed);
    open(rio);
    wait(61s);
    EXPECT_EQ(resultOfJoin(person()), tableClosed);
}

class Lobby : public Entrance {
protected:
    Lobby() { visitor.signIn(*service, ann.uid, service->platformSessions().give(ann.id)); }

    MessageClient visitor{world};
};

TEST_F(Lobby, ATokenOpensOneLoginAndNoneAfterTheSession) {
    const auto token = [&] {
        return visitor.ask<VOZ::Auth::GetHurnAccessToken_Res>(VOZ::Auth::GetHurnAccessToken_Req()).value().accessToken;
    };
    const std::string used = token(), fresh = token();
    EXPECT_EQ(resultOfLogin(ann.id, used), accepted);
    EXPECT_EQ(resultOfLogin(ann.id, used), wrongToken);
    EXPECT_EQ(service->gameSessions().holder(used), ann.id) << "web pages still take it";
    visitor.connector->close();
    wait(1s);
    EXPECT_EQ(resultOfLogin(ann.id, fresh), wrongToken);
    EXPECT_EQ(service->gameSessions().holder(used), "");
}

TEST_F(Lobby, ListsTheChannelsWithRangesThatLeaveNoGap) {
    const auto answer = visitor.ask<GetChannelInfoListAll2_Res>(GetChannelInfoListAll2_Req()).value();
    std::int64_t next = 0;
    for (const auto& cash : answer.BlackjackChannelList) {
        EXPECT_EQ(cash.RecommendDeposit.Min, next);
        next = cash.RecommendDeposit.Max.bits() + 1;
    }
    EXPECT_EQ(next, 0);  // the last has no limit
    const auto& legend = answer.BlackjackChannelList.at(5);
    EXPECT_EQ(told(legend.channelName, legend.Bet.Min, legend.Bet.Max, legend.PairBet.Min, legend.PairBet.Max),
              "Legend 50000000 1000000000 5000000 100000000");
    EXPECT_EQ(answer.blackjackRoundChannelList.size(), 11U);
}

TEST_F(Lobby, MakesATableByItsOwnRulesAndTellsWhereItStands) {
    GetMoreTable_Req create;
    create.tableInfo.tableInfo.channelCode = 1002;
    EXPECT_NE(visitor.ask<GetMoreTable_Res>(create).value().errorCode, 0U);
    create.tableInfo.tableInfo.channelCode = macau;
    create.tableInfo.tableInfo.maxPlayerCount = 99;

    GetTable_Req lookUp;
    lookUp.tuid = visitor.ask<GetMoreTable_Res>(create).value().result.tableInfo.tuid;
    lookUp.needGameServerInfo = true;
    const auto info = visitor.ask<GetTable_Res>(lookUp).value().info;
    EXPECT_EQ(told(info.gameId, info.channelCode, info.maxPlayerCount), "BLACKJACK-ROUND 4000 5");
    EXPECT_EQ(info.gameServerPort, service->game().port());

    for (int i = 0; i < 20; ++i) visitor.ask<GetMoreTable_Res>(create);
    EXPECT_EQ(service->game().directory().size(), 8U);

    service->play("maintenance");
    EXPECT_EQ(visitor.ask<GetTable_Res>(lookUp).value().errorCode, 1835536U);
}

// He was sent there by a list. When he joins, his client learns that it needs another one.
TEST_F(Lobby, FindsATableForAWhileAfterItsEnd) {
    open(novice);
    enter(ann, {});
    ann.vanish();
    wait(100ms);
    GetTable_Req lookUp;
    lookUp.tuid = table;
    EXPECT_EQ(visitor.ask<GetTable_Res>(lookUp).value().info.channelCode, novice);
    EXPECT_EQ(resultOfJoin(person()), tableClosed);
    wait(30s);
    EXPECT_EQ(visitor.ask<GetTable_Res>(lookUp).value().errorCode, 786945U);
}

TEST_F(Lobby, ListsTheTablesThatHeCouldJoinWithTheirPersons) {
    for (const int code : {novice, 200, novice, rio, novice}) {
        open(code);
        enter(person(1_M), code == rio ? 0 : 2);
    }
    open(novice);
    wait(5s);  // the tournament has begun
    const auto listed = [&](int code, int startRank, int count) {
        GetTableList_Req request;
        request.channelCode = code;
        request.startRank = startRank;
        request.getCnt = count;
        const auto answer = visitor.ask<GetTableList_Res>(request).value();
        std::vector<std::string> tables;
        for (const auto& info : answer.tableList.tableList) {
            tables.push_back(told(info.tableNo, info.userList.userlist.size()));
        }
        return tables;
    };
    EXPECT_THAT(listed(novice, 1, 15), ElementsAre("1 1", "3 1", "5 1"));
    EXPECT_THAT(listed(novice, 2, 1), ElementsAre("3 1"));
    EXPECT_THAT(listed(novice, INT32_MAX, INT32_MAX), ElementsAre());
    EXPECT_THAT(listed(rio, 1, 15), ElementsAre());

    GetAllChannelRecommendedTableInfo_Req recommendation;
    recommendation.gameId = "BLACKJACK";
    recommendation.recommendChannelCode = 300;
    EXPECT_EQ(visitor.ask<GetAllChannelRecommendedTableInfo_Res>(recommendation).value().tableUid, 2);
    recommendation.gameId = "BLACKJACK-ROUND";
    EXPECT_EQ(visitor.ask<GetAllChannelRecommendedTableInfo_Res>(recommendation).value().errorCode, 786945U);

    GetTableListByFriendList_Req withFriends;
    withFriends.gameId = "BLACKJACK";
    withFriends.getCnt = 5;
    withFriends.targetUserKeyList.userKeys.emplace_back().uid = clients.back().uid;
    EXPECT_EQ(visitor.ask<GetTableListByFriendList_Res>(withFriends).value().tableList.tableList.at(0).tuid, 5);
}

}  // namespace
}  // namespace marovell::tables
