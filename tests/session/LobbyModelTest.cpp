/*
 * Checks how the lobby finds a table for a player: it joins one from the server's list, takes a
 * recommended one or has a new one made. The answers are scripted members of the fixture, which a
 * test fills before it calls the proxy or its lobby model; advancing the loop lets request and
 * answer travel. Results are read from the requests that the server heard and from the managers,
 * which are shared by the whole client. The last tests cover pages of tables, the special bonus
 * and shortened amounts.
 */
#include <gmock/gmock.h>

#include "VOZ/Auth/GetHurnAccessToken_Req.h"
#include "VOZ/Auth/GetHurnAccessToken_Res.h"
#include "VOZ/GDS/Tessaro/GetAllChannelRecommendedTableInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetAllChannelRecommendedTableInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetMoreTable_Req.h"
#include "VOZ/GDS/Tessaro/GetMoreTable_Res.h"
#include "VOZ/GDS/Tessaro/GetRecommendedTableInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetRecommendedTableInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetTableListByFriendList_Req.h"
#include "VOZ/GDS/Tessaro/GetTableListByFriendList_Res.h"
#include "VOZ/GDS/Tessaro/GetTableListByRanking_Res.h"
#include "VOZ/HostManager/GetTableList_Req.h"
#include "VOZ/HostManager/GetTableList_Res.h"
#include "VOZ/HostManager/GetTable_Req.h"
#include "VOZ/HostManager/GetTable_Res.h"
#include "core/CSpecialBonusManager.h"
#include "core/CTutorialInfoManager.h"
#include "core/SLobbyState.h"
#include "core/records/SReqTabliListInfo.h"
#include "core/records/STableInfo.h"
#include "session/SessionWorld.h"
#include "session/proxies/CCommonProxy.h"
#include "session/proxies/CLobbyProxy.h"
#include "state/CChannelListManager.h"
#include "state/CTableListManager.h"
#include "support/Overheard.h"

namespace marovell {
namespace {

using namespace VOZ::GDS::Tessaro;
using namespace VOZ::HostManager;

struct LobbyModel : testing::Test {
    static constexpr int createdTable = 99;

    LobbyModel() {
        server.on<GetTable_Req, GetTable_Res>();
        // A new table gets this number, by which choose can tell it from those in the list.
        server.on<GetMoreTable_Req, GetMoreTable_Res>().result.tableInfo.tuid = createdTable;
        const auto platform = std::make_shared<CommonConnector>("VOZConnect");
        CApplicationFacade::getInstance().gs_oVOZConnector(platform);
        platform->Connect("platform", server.listener->port(), {});
        // The platform has to be connected before the proxy sends its first request.
        world.loop.advance(1s);
        proxy = std::make_shared<CCommonProxy>();
    }

    // Use the returned table at once, since adding another may move the tables in memory.
    Hurn::HostManager::TableInfo& addTable(int uid, int seats, std::size_t seated) {
        auto& table = list.tableList.tableList.emplace_back();
        table.tuid = uid;
        table.maxPlayerCount = seats;
        table.userList.userlist.resize(seated);
        return table;
    }

    // The table that is looked up in the end.
    std::int64_t choose(std::string_view game, int channel, std::string_view type = "normal") {
        proxy->gs_lobbyModel().onSelectChannel(game, channel, 0, type);
        world.loop.advance(1s);
        // Some table must have been looked up by now, as the request is read without a check.
        return server.heard<GetTable_Req>()->tuid.bits();
    }
    // Tells game, channel and name of the last table that was asked for; a table without a name
    // leaves a blank at the end.
    std::string created() const {
        const auto& table = server.heard<GetMoreTable_Req>()->tableInfo.tableInfo;
        return table.gameId + " " + std::to_string(table.channelCode) + " " + table.tableName;
    }

    TestWorld world;
    ScriptedServer server{world.ground};
    GetTableList_Res& list = server.on<GetTableList_Req, GetTableList_Res>();
    GetRecommendedTableInfo_Res& recommended = server.on<GetRecommendedTableInfo_Req, GetRecommendedTableInfo_Res>();
    GetTableListByFriendList_Res& page = server.on<GetTableListByFriendList_Req, GetTableListByFriendList_Res>();
    std::shared_ptr<CCommonProxy> proxy;
    CGlobalInfo& global = CGlobalInfo::getInstance();
};

TEST_F(LobbyModel, JoinsATableWithCompanyAndAFreeSeat) {
    list.channelCode = 2000;
    // None of the five will do: the first is empty, the second full, the third has five seats, the
    // fourth 1000 unique players, and the fifth is on the list of game tables. So a new one is
    // made.
    addTable(1, 3, 0);
    addTable(2, 3, 3);
    addTable(3, 5, 1);
    addTable(4, 3, 1).uniquePlayerCnt = 1000;
    addTable(5, 3, 1);
    global.addGameTableIdList("5");
    EXPECT_EQ(choose("BLACKJACK-ROUND", 2000), createdTable);
    EXPECT_EQ(created(), "BLACKJACK-ROUND 2000 ");

    addTable(6, 3, 2);
    addTable(7, 3, 1);
    std::set<std::int64_t> rounds, freeBets;
    // A tournament takes either of the tables that fit, by chance, so twelve tries should show
    // both. The free bet goes to the one with the most company, which is 6 with two players.
    for (int times = 0; times < 12; ++times) {
        rounds.insert(choose("BLACKJACK-ROUND", 2000));
        freeBets.insert(choose("BLACKJACK", 100));
    }
    EXPECT_THAT(rounds, testing::ElementsAre(6, 7));
    EXPECT_THAT(freeBets, testing::ElementsAre(6));

    // With room for five the three players at table 2 leave seats free, and it has the most
    // company of all.
    global.gs_uiCurrentMaxPlayer(5);
    EXPECT_EQ(choose("BLACKJACK", 100), 2);
}

TEST_F(LobbyModel, HasATableMadeForWhoWantsHisOwn) {
    addTable(1, 3, 1);
    // Table 1 would have fitted, but "new" asks for a table of his own.
    choose("BLACKJACK-ROUND", 3000, "new");
    EXPECT_EQ(created(), "BLACKJACK-ROUND 3000 ");

    CTutorialInfoManager::getInstance().setTutorialStatus("TT_BLACKJACK", 3);
    EXPECT_EQ(choose("BLACKJACK", 300), 1);
    // These wishes are kept in the global info and not in the call, so they have to be set before
    // choosing.
    global.gs_bFreebetNew(true);
    choose("BLACKJACK", 300);
    EXPECT_EQ(created(), "BLACKJACK 300 ");
    global.gs_bFreebetPrivate(true);
    choose("BLACKJACK", 300);
    EXPECT_EQ(created(), "BLACKJACK 300 private");
    choose("BLACKJACK-ROUND", 1000);
    // The tutorial is still going on, so 1000 is turned into 1001. The wish for a private table
    // went with the table before and gives this one no name.
    EXPECT_EQ(created(), "BLACKJACK-ROUND 1001 ");
    EXPECT_EQ(choose("BLACKJACK-ROUND", 2000), 1) << "only Rio is played to learn the game";

    // When the server can't recommend a table, one is made on channel 100.
    recommended.errorCode = 786945;
    proxy->gs_lobbyModel().onGetRecommendedTableInfoReq();
    world.loop.advance(1s);
    EXPECT_EQ(created(), "BLACKJACK 100 ");
}

TEST_F(LobbyModel, TakesTheChannelOfTheTableThatIsEntered) {
    auto& found = server.on<GetTable_Req, GetTable_Res>();
    found.seqKey = 1;
    // He asked for 2000, but the table that was found belongs to 2002, and both places that keep
    // his channel must follow it.
    found.info.channelCode = 2002;
    choose("BLACKJACK-ROUND", 2000);
    EXPECT_EQ(CChannelListManager::getInstance().gs_iNowChannelCode(), 2002);
    EXPECT_EQ(global.gs_oMyInfo().gs_iChannelCodeOfEnterTables, 2002);
}

TEST_F(LobbyModel, ConnectsToTheTablesServerOrToTheOneThatIsSet) {
    server.on<VOZ::Auth::GetHurnAccessToken_Req, VOZ::Auth::GetHurnAccessToken_Res>();
    const auto isConnected = [this] {
        const auto game = std::make_shared<CommonConnector>("GameServerConnect");
        CApplicationFacade::getInstance().gs_oGameSock(game);
        const auto table = std::make_shared<STableInfo>();
        table->m_strGameServerIP = "table";
        // The port is the scripted server's own, so the connection succeeds as long as the table's
        // address is used.
        table->m_iGameServerPort = server.listener->port();
        CTableListManager::getInstance().gs_oCurrentTableInfo(table);
        proxy->gs_lobbyModel().onGetHurnAccessToKenReq();
        world.loop.advance(1s);
        return game->isConnected();
    };
    EXPECT_TRUE(isConnected());
    EXPECT_EQ(global.gs_strGameServerIP(), "table");
    EXPECT_EQ(global.gs_strGameServerPort(), std::to_string(server.listener->port()));

    global.gs_bDirectInputUse(true);
    // Nothing listens on this port. The failure shows that the port set by hand wins over that of
    // the table.
    global.gs_strGameServerPort("1");
    EXPECT_FALSE(isConnected());
}

TEST_F(LobbyModel, KeepsOnlyPagesThatItAskedFor) {
    page.tableList.tableList.resize(2);
    // The foreign key comes first, while the list is still empty: its page must be dropped and
    // leave 0 tables, then the page with the awaited key brings 2.
    for (const std::uint32_t key : {7, 6}) {
        page.seqKey = key;
        proxy->gs_lobbyModel().onRecvTableListByFriendListReq({});
        world.loop.advance(1s);
        EXPECT_EQ(CTableListManager::getInstance().gs_aTableList().size(), key == 6 ? 2 : 0);
    }
    EXPECT_EQ(CChannelListManager::getInstance().gs_iStatusOfNowChannel(), CChannelListManager::STATUS_BY_FRIENDS);
}

TEST_F(LobbyModel, EntersATableThatTheServerRecommendsOrGivesUp) {
    auto& anywhere = server.on<GetAllChannelRecommendedTableInfo_Req, GetAllChannelRecommendedTableInfo_Res>();
    anywhere.tableUid = 8;
    // With "all" the server chooses among the channels, and the one he asked for is sent along as
    // a wish.
    EXPECT_EQ(choose("BLACKJACK", 200, "all"), 8);
    EXPECT_EQ(server.heard<GetAllChannelRecommendedTableInfo_Req>()->recommendChannelCode, 200);

    anywhere.errorCode = 786945;
    // Empties the record of requests, so that the next take tells just what follows the refusal.
    server.take();
    proxy->gs_bPlayNowClick(true);
    proxy->onGetAllChannelRecommendedTableInfoReq("BLACKJACK", 200);
    world.loop.advance(1s);
    EXPECT_EQ(server.take(), "GetAllChannelRecommendedTableInfo_Req ") << "no table is made";
    // The flag must fall when no table is found, as no entry follows that could end the click.
    EXPECT_FALSE(proxy->gs_bPlayNowClick());
}

TEST_F(LobbyModel, TakesTheChannelOfAPageByRank) {
    GetTableListByRanking_Res ranking;
    ranking.seqKey = 4;
    ranking.channelCode = 300;
    ranking.totTableCnt = 40;
    // Has to listen before the page arrives, since the notification is sent while it is received.
    Overheard heard({SLobbyState::LOBBY_CHANGE_TABLELIST},
                    [](const Notification& sent) { return std::string(sent.body<STableListChange>().RefreshSeq); });
    proxy->ReceiveGetTableList(ranking);
    EXPECT_THAT(heard.take(), testing::ElementsAre("lobby_move_next_one_tablelist"));
    EXPECT_EQ(CChannelListManager::getInstance().gs_iNowChannelCode(), 300);
    // The total comes from the answer's own count, not from the tables in the page, of which there
    // are none.
    EXPECT_EQ(CTableListManager::getInstance().gs_iTotalTableCount(), 40);
}

TEST_F(LobbyModel, EndsABurningTime) {
    CSpecialBonusManager& bonus = CSpecialBonusManager::getInstance();
    bonus.setSpecialBonus(200, true, 100);
    // The burning time of 100 seconds is over after 130, while the bonus of 200 still runs.
    world.loop.advance(130s);
    proxy->initSpecialBonusInfo();
    EXPECT_FALSE(bonus.gs_bIsBurningTime());
    // The end of one burning time starts the wait of 21 hours for the next.
    EXPECT_EQ(bonus.gs_iRemainBurningTime(), 75'600);
    world.loop.advance(10s);
    // 130 and 10 of the 200 seconds have passed, so ending the burning time didn't disturb the
    // bonus.
    EXPECT_EQ(bonus.gs_iRemainSpecialBonusTime(), 60);
}

TEST(LobbyProxy, ShortensTheAmountsOfItsList) {
    // Below 1000 the amount stays as it is; above, a fraction is shown only where there is one, as
    // in 2.5K against 1K.
    for (const auto& [amount, text] : {std::pair{999u, "999"}, {1'000, "1K"}, {2'500, "2.5K"}, {1'500'000, "1.5M"}}) {
        EXPECT_EQ(CLobbyProxy::getChannelListMoneyString(amount), text);
    }
}

}  // namespace
}  // namespace marovell
