/*
 * Follows a player from the lobby to a game server and back, and checks the notifications sent on
 * the way. Overheard collects them, heard.take() hands over those since the last call, and the
 * tests list them in order, a lobby change by its type and an alert by its message. Failures come
 * from scenes of the practice service, from notifications like those of a failed entry, or from
 * connections ended at the service. The tests also look for leftovers, such as a cover, a ticket
 * or a connection that would spoil the next entry.
 */
#include <gmock/gmock.h>

#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "core/SLobbyState.h"
#include "core/records/SAlertInfo.h"
#include "core/records/STableInfo.h"
#include "core/time/DelayCallManager.h"
#include "driver/Script.h"
#include "protocol/CommonConnector.h"
#include "service/PracticeService.h"
#include "service/game/GameServer.h"
#include "session/proxies/CCommonProxy.h"
#include "shell/CJovView.h"
#include "shell/Rejoin.h"
#include "state/CChannelListManager.h"
#include "state/CTableListManager.h"
#include "state/TutorialStatus.h"
#include "state/bodies/STableExit.h"
#include "support/Overheard.h"

namespace marovell {
namespace {

using testing::ElementsAre;
using testing::ElementsAreArray;

// Gives an empty string when the body is no alert; the lists then show the notification by its
// name or type.
std::string tellOfAlerts(const Notification& sent) {
    const auto* const alert = sent.body().as<SAlertInfo>();
    return alert ? alert->strMessage : "";
}

struct RoadToTable : testing::Test {
    RoadToTable() {
        game.play("player level 20 chips 500M \n do sign-in \n wait 1s");
        scope.emplace(game.player().world());
    }

    static CApplicationFacade& facade() { return CApplicationFacade::getInstance(); }
    static CGlobalInfo& global() { return CGlobalInfo::getInstance(); }
    static CJovView& view() { return static_cast<CJovView&>(*facade().gs_oHomeLayer()); }
    static bool isCovered() { return facade().gs_oLoadingLayer()->children().front()->visible(); }

    static Overheard overhear() {
        return Overheard({SFacadeMessage::LOBBY_CHANGEMSG, SFacadeMessage::DIALOG_SHOW_ALERTDIALOG,
                          SFacadeMessage::DIALOG_SHOW_ROUNDTOURNAMEN_REJOIN, SFacadeMessage::LOBBY_TABLEINFO_SEND,
                          SLobbyState::LOBBY_PLAYNOW_NETWORK_SUCCESS, SLobbyState::LOBBY_PLAYNOW_NETWORK_FAIL,
                          SLobbyState::LOBBY_GAMEDATALOADING_CLEAR, SLobbyState::LOBBY_GAMESERVER_CHECKING,
                          SLobbyState::LOBBY_GAMESERVERCONNECT_COMPLETE},
                         tellOfAlerts);
    }

    void waitForGameServer() {
        game.waitUntil([] { return facade().gs_oGameSock()->isConnected(); }, "no game server is connected");
    }

    Script game;
    std::optional<WorldScope> scope;
};

TEST_F(RoadToTable, EndsAtTheGameServerOfTheChosenChannel) {
    Overheard heard = overhear();
    game.play("enter 2000");
    waitForGameServer();
    EXPECT_THAT(heard.take(),
                ElementsAre("lobby_gameenter", "lobby_playnow_network_success", "lobby_gameserverconnect_complete"));
    EXPECT_EQ(facade().gs_oGameSock()->gs_strConnctorName(), "BLACKJACK-ROUNDConnect");
    EXPECT_EQ(global().gs_iCurrentRoomChannel(), 2000);
    EXPECT_FALSE(CCommonProxy::find()->gs_bPlayNowClick());
    EXPECT_EQ(CTableListManager::getInstance().gs_oCurrentTableInfo(), nullptr);
}

TEST_F(RoadToTable, ItsCoverTellsHowFarTheLoadIs) {
    // The table list is kept waiting so that the cover is still up when the 42 arrives.
    game.play("scene GetTableList_Req:slow \n enter 2000 \n wait 1s");
    facade().sendNotification(SFacadeMessage::TYPE_EVENT_LODINGDATAREFRESH, std::string("42"));
    game.play("expect \"42%\"");
}

TEST_F(RoadToTable, EachFailureLeadsHomeInItsOwnWay) {
    const char *home = "lobby_gametohome", *noTable = "Connection error (14)\nPlease try another table.";
    const std::pair<const char*, std::vector<std::string>> cases[] = {
        {"GetTableList_Req:refused", {"dialog_show_roundtournamen_rejoin", home}},
        {"GetMoreTable_Req:refused", {home, "Connection error (13)\nYour seat was given away. Please choose a table."}},
        {"GetTable_Req:refused", {home, noTable, "lobby_playnow_network_fail"}},
        {"maintenance", {"lobby_gameserver_checking", home, noTable, "lobby_playnow_network_fail"}},
        {"GetHurnAccessToken_Req:refused",
         {"lobby_gameenter", "lobby_gamedataloading_clear", home, "Connection error (13)\nPlease try another table."}},
    };
    Overheard heard = overhear();
    game.play("expect error Error");
    for (const auto& [scene, road] : cases) {
        SCOPED_TRACE(scene);
        // Only the scene of the refused further table is played with this flag on, and its message
        // speaks of a seat given away. The comparison is one of texts, because scene itself is a
        // bare char pointer.
        global().gs_bFreebetNew(scene == std::string_view("GetMoreTable_Req:refused"));
        game.play("scene " + std::string(scene) + "\n enter 100 \n wait 3s");
        auto steps = heard.take();
        std::erase(steps, "lobby_playnow_network_success");
        EXPECT_THAT(steps, ElementsAreArray(road));
        EXPECT_EQ(global().gs_strCurrentStage(), SDefine::STAGE_HOME);
        EXPECT_FALSE(facade().gs_oGameSock()->isConnected());
        EXPECT_FALSE(isCovered());
        // The road of the first scene has a rejoin notice in it but no alert, so the tap is
        // conditional.
        game.play("if alert-ok tap alert-ok \n expect wallet");
    }

    CLobbyModel& lobby = CCommonProxy::find()->gs_lobbyModel();
    // The last scene refused the token, so the normal one has to be back before the token is asked
    // for directly; otherwise that refusal would be the cause of the failures below.
    game.play("scene normal");
    const auto unreachable = std::make_shared<STableInfo>();
    // Ports end at 65535, so the server of this table can't be connected to.
    unreachable->m_iGameServerPort = 65536;
    for (const auto& table : {std::shared_ptr<STableInfo>(), unreachable}) {
        CTableListManager::getInstance().gs_oCurrentTableInfo(table);
        lobby.onGetHurnAccessToKenReq();
        game.play("wait 1s");
        EXPECT_THAT(heard.take(), ElementsAre(home, testing::HasSubstr("(13)")));
    }

    // Without the VOZ connection the request goes nowhere: the load is cleared at once, with no
    // way home and no alert.
    facade().gs_oVOZConnector()->close();
    lobby.onGetHurnAccessToKenReq();
    EXPECT_THAT(heard.take(), ElementsAre("lobby_gamedataloading_clear"));
}

TEST_F(RoadToTable, AFailedEntryIsStartedAgainOrAskedAbout) {
    std::vector<std::string> done;
    // Builds a panel that writes down what it is told to do: "round" is a start without the
    // new-table flag, "round anew" one with it. The name is copied into start, which outlives this
    // call; done is shared with the whole test.
    const auto panel = [&](std::string name) {
        const auto start = [&done, name](bool newTable) { done.push_back(name + (newTable ? " anew" : "")); };
        return Rejoin::Tournaments{
            [] { return true; }, {view(), start}, {view(), [&] { done.push_back("forgotten"); }}};
    };
    Rejoin& rejoin = view().get<Rejoin>();
    rejoin.round = panel("round");
    rejoin.spinAndGo = panel("spin");
    rejoin.freeBet = {{view(), [&](int channel, bool newTable) {
                           done.push_back(std::to_string(channel) + (newTable ? " anew" : ""));
                       }}};

    struct Case {
        int channel;
        SRejoinNotice notice;
        std::string answer;
        std::vector<std::string> done;
    };
    Case cases[] = {
        {2000, {"", false, 302}, "", {"round anew"}},           {2000, {"", false, 0}, "alert-yes", {"round"}},
        {100000, {"", true, 400}, "", {"spin anew"}},           {100000, {"", true, 0}, "", {}},
        {100000, {"Full", true, 1}, "alert-no", {"forgotten"}}, {600, {"", false, 262405}, "", {"600 anew"}},
        {600, {"Full", false, 1}, "alert-yes", {"600"}}};
    // Channel 2000 goes to the round panel, 100000 to spin-and-go and 600 to the free bet. Codes
    // 302, 400 and 262405 start anew without a question. Code 1 asks: yes starts without the
    // new-table flag, no forgets the tournament. Code 0 asks at 2000 but does nothing at 100000.
    for (Case& one : cases) {
        CChannelListManager::getInstance().gs_iNowChannelCode(one.channel);
        facade().sendNotification(SFacadeMessage::DIALOG_SHOW_ROUNDTOURNAMEN_REJOIN, one.notice);
        game.play("notify lobby_changemsg lobby_gametohome");
        game.play(one.answer.empty() ? "wait 1s \n expect no alert-yes" : "tap " + one.answer);
        // A second way home must bring no second question, for the notice is used up by the first.
        game.play("notify lobby_changemsg lobby_gametohome \n wait 1s \n expect no alert-yes");
        EXPECT_EQ(std::exchange(done, {}), one.done) << one.channel << " " << one.notice.errorcode;
    }

    // Who learns the game is only told, but at other tables he is asked like everybody.
    tutorialStatus(CTutorialInfoManager::TUTORIAL_STATUS_PROGRESS);
    // At 1000 the alert has an ok to tap and leaves no trace in done; at 600 the yes starts him,
    // hence the single entry expected below.
    for (const auto& [channel, button] : {std::pair(1000, "alert-ok"), {600, "alert-yes"}}) {
        CChannelListManager::getInstance().gs_iNowChannelCode(channel);
        facade().sendNotification(SFacadeMessage::DIALOG_SHOW_ROUNDTOURNAMEN_REJOIN, SRejoinNotice{"Full", false, 1});
        game.play("notify lobby_changemsg lobby_gametohome \n tap " + std::string(button));
    }
    EXPECT_THAT(std::exchange(done, {}), ElementsAre("600"));

    CChannelListManager::getInstance().gs_iNowChannelCode(2000);
    SRejoinNotice refusal{"Full", false, 302};
    // Code 302 starts anew by itself twice and then asks, so a table that goes on refusing can't
    // send him round for ever. The yes gives the third entry.
    for (const char* then : {"expect no alert-yes", "expect no alert-yes", "expect alert-yes"}) {
        facade().sendNotification(SFacadeMessage::DIALOG_SHOW_ROUNDTOURNAMEN_REJOIN, refusal);
        game.play("notify lobby_changemsg lobby_gametohome \n wait 1s \n " + std::string(then));
    }
    game.play("tap alert-yes");
    EXPECT_THAT(done, ElementsAre("round anew", "round anew", "round"));
}

TEST_F(RoadToTable, ATableThatHasRefusedIsEnteredAgain) {
    game.play("do take-a-seat 100 \n do bet");  // which keeps the table when he has gone
    const auto table = std::make_shared<STableInfo>();
    table->m_llTUID = global().gs_oMyInfo().gs_llTableId;
    facade().sendNotification(SFacadeMessage::LOBBY_CHANGEMSG, STableExit{.tableinfo = table, .errorcode = 5},
                              SFacadeMessage::LOBBY_GAMETOHOME_BY_LOGINFAIL);
    EXPECT_EQ(facade().gs_oCurrentGame(), nullptr);
    game.waitUntil([] { return facade().gs_oCurrentGame() != nullptr; }, "he isn't back at a table");
    EXPECT_EQ(global().gs_oMyInfo().gs_llTableId, table->m_llTUID);
    game.play("until free joinbtn2");
}

TEST_F(RoadToTable, ATableThatRefusesIsTriedThreeTimes) {
    game.play("scene GetTable_Req:late");
    CChannelListManager::getInstance().gs_iNowChannelCode(100);
    Overheard heard({SFacadeMessage::LOBBY_TABLEINFO_SEND, SFacadeMessage::TYPE_EVENT_HOMESHOW});
    const auto refuse = [&](int code) {
        facade().sendNotification(SFacadeMessage::LOBBY_CHANGEMSG, STableExit{.errorcode = code},
                                  SFacadeMessage::LOBBY_GAMETOHOME_BY_LOGINFAIL);
        game.play("wait 2s");
        return heard.take();
    };
    EXPECT_THAT(refuse(5), ElementsAre("lobby_tableinfo_send"));
    EXPECT_THAT(refuse(105), ElementsAre("type_event_homeshow"));
    // The homecoming after 105 starts the count again: one try was already used above, yet three
    // more are made here, and the fourth refusal leads home.
    for (int tries = 0; tries < 3; ++tries) EXPECT_THAT(refuse(5), ElementsAre("lobby_tableinfo_send"));
    EXPECT_THAT(refuse(5), ElementsAre("type_event_homeshow"));
}

TEST_F(RoadToTable, TheNextTournamentBeginsThoughDelayedCallsAreCleared) {
    global().gs_nCurrentRoundTicket(200000);
    game.play("notify lobby_changemsg lobby_gametohome");
    game.waitUntil([] { return global().gs_nCurrentRoundTicket() == 0; }, "nothing is loaded");
    // The ticket is 0 once the tournament has been taken up, while the start still lies ahead.
    // Clearing the delayed calls now must not lose it: after another 1.9 s the cover is up without
    // a connection, and then the server of 200000 is reached.
    DelayCallManager::GetInstance().Clear();
    game.play("wait 1.9s");
    EXPECT_TRUE(isCovered());
    EXPECT_FALSE(facade().gs_oGameSock()->isConnected());
    waitForGameServer();
    EXPECT_EQ(global().gs_iCurrentRoomChannel(), 200000);
}

TEST_F(RoadToTable, ATableHasTheSeatsOfItsChannelThoughAnotherLobbyOpensOnTheWay) {
    game.play("tap free-bet \n wait 2s \n notify lobby_view_hide \n wait 1s \n enter 4000");
    game.play("notify shell_tickets_received \n expect locked free-bet");
    waitForGameServer();
    // The free-bet lobby was opened before and hidden again; the five seats must come from channel
    // 4000 and not from there.
    EXPECT_EQ(global().gs_uiCurrentMaxPlayer(), 5u);
}

TEST_F(RoadToTable, ALostGameServerIsToldUnlessThePlayerWasLeaving) {
    for (const bool wasLeaving : {false, true}) {
        game.play("enter 100");
        game.waitUntil([] { return global().gs_strCurrentStage() == SDefine::STAGE_GAME && !isCovered(); }, "no table");
        // Puts the request to leave 2.5 s before now: at 60,000 ms it would be 57,500. The loss
        // then counts as his own leaving, and no alert comes.
        if (wasLeaving) global().gs_oSendExitGameTime(int(game.playground().loop.now() / 1ms) - 2500);
        const std::int64_t uid = game.player().uid();
        {
            // The connection belongs to the service's world, which is current just for this block;
            // the uid is the player's and is read before it.
            const WorldScope service(game.playground().serviceWorld());
            game.playground().service().game().connections().find(uid)->end();
        }
        if (!wasLeaving) {
            game.play("until alert-ok");
            facade().sendNotification(SFacadeMessage::DIALOG_SHOW_ALERTDIALOG,
                                      SAlertInfo{.strType = SAlertInfo::ALERT_TYPE_ONEBTN, .strMessage = "Later"});
            game.play("expect otxtType1 \"Disconnected Game Server\" \n tap alert-ok");
        }
        game.play("expect wallet \n expect no alert-ok");
        EXPECT_EQ(facade().gs_oCurrentGame(), nullptr);
    }
}

TEST_F(RoadToTable, ALostSessionLeadsToTheSignInThoughTheGameServerIsLostAfterIt) {
    game.play("do take-a-seat 100 \n expect error SlotTournament");  // the league asks on, in vain
    const std::int64_t uid = game.player().uid();
    // Takes either kind of server, as both find a connection by uid. The service's world is
    // current only until the lambda returns.
    const auto hangUp = [&](auto& server) {
        const WorldScope service(game.playground().serviceWorld());
        server.find(uid)->end();
    };
    hangUp(game.playground().service().platform());
    game.play("until alert-ok");
    hangUp(game.playground().service().game().connections());
    // The game server went second, yet the first loss must still be the one told, because its ok
    // leads to the sign-in and a new VOZ connection.
    game.play("wait 1s \n expect otxtType1 \"Disconnected VOZ Server\" \n tap alert-ok \n expect wallet");
    EXPECT_TRUE(facade().gs_oVOZConnector()->isConnected());
}

TEST_F(RoadToTable, WithoutItsPicturesATableIsNotEnteredUntilTheyAreThere) {
    MemoryFiles& files = game.person().device().files;
    for (const char* picture : {"pieces.tex", "table/felt100.tex", "cover/freebet.tex"}) {
        SCOPED_TRACE(picture);
        const Path file = files.programFolder / "files/resourceAnd/main/game/blackjack" / picture;
        // The empty file hides the picture, and once it is removed the picture can be read again,
        // as the seat taken at the end shows. It is removed while the alert is still up, so that
        // the way on after OK finds the picture.
        files.write(file, "");
        game.play("enter 100 \n until free OK \n wait 3s");
        files.remove(file);
        game.play("tap OK \n wait 3s \n expect wallet");
    }
    game.play("do take-a-seat 100");
}

TEST_F(RoadToTable, ASignOutLeavesNothingOfIt) {
    // The refused entry leaves its marks and the ticket is set by hand below; the sign-out has to
    // wipe out both.
    game.play("scene GetTableList_Req:refused \n enter 1000 \n wait 3s \n scene normal");
    global().gs_nCurrentRoundTicket(2000);
    facade().sendNotification(SFacadeMessage::GOTO_FIRSTPAGE, false);
    game.play("wait 3s \n expect wallet");
    EXPECT_FALSE(global().gs_bResourceLoadCompleted());
    EXPECT_EQ(global().gs_nCurrentRoundTicket(), 0);

    game.play("enter 1000");  // and away in the middle of its loading
    facade().sendNotification(SFacadeMessage::GOTO_FIRSTPAGE, false);
    // The load that was broken off must not block the next one for the same channel.
    game.play("wait 3s \n expect wallet \n enter 1000");
    waitForGameServer();
}

}  // namespace
}  // namespace marovell
