/*
 * Plays the server's part by hand: a test sends single answers and notices to a blackjack table
 * and compares what the table then announces. tell() delivers a message and returns the
 * announcements, each ending in a bar, while heard() collects those that follow from other causes
 * and asked() lists the requests the server has received. Reading the announcements uses them up,
 * so a test that skips a read finds the old ones in its next result. The global player record
 * outlives a visit, and several tests enter more than once to see what carries over.
 */
#include <gmock/gmock.h>

#include "Blackjack/Room/RoundTournamentResult_Noti.h"
#include "FBCommon/Channel/JoinTable_Ans.h"
#include "FBCommon/Room/GameResult_Noti.h"
#include "FBCommon/Room/JoinedPlayerInfo_Noti.h"
#include "Poker/Room/RoomInfo_Noti.h"
#include "Service/Lobby/JoinChannel_Ans.h"
#include "Service/Lobby/Login_Ans.h"
#include "Service/Room/ChangeRoomInfo_Req.h"
#include "Service/Room/ChatMsg_Ans.h"
#include "Service/Room/ChatMsg_Req.h"
#include "Service/Room/ExitRoom_Ans.h"
#include "Service/Room/ExitRoom_Req.h"
#include "Service/Room/GameResult_Noti.h"
#include "Service/Room/IamReadyForGameState_Req.h"
#include "Service/Room/SitDown_Ans.h"
#include "Service/Room/StandUp_Ans.h"
#include "core/CCollectionManager.h"
#include "core/SDefine.h"
#include "resources/text/LocalizedText.h"
#include "state/CChannelListManager.h"
#include "tablemodel/ScriptedTable.h"

namespace marovell {
namespace {

using namespace Service::Room;
using FBCommon::Channel::JoinTable_Ans;
using Service::Lobby::JoinChannel_Ans;
using Service::Lobby::Login_Ans;
using testing::HasSubstr;
using testing::SizeIs;

class RoomTest : public ScriptedTable {
protected:
    // Works for sitting down and standing up alike, as both answers carry the seat beside the
    // player and the result.
    template <class Answer>
    static Answer seatAnswer(const std::string& playerId, std::uint32_t seatId, int result = 0) {
        auto answer = about<Answer>(playerId, result);
        answer.nSeatId = seatId;
        return answer;
    }
    std::string join(const std::string& playerId) {
        FBCommon::Room::JoinedPlayerInfo_Noti joined;
        joined.strPlayerId = joined.strName = playerId;
        return tell(joined);
    }
    std::string endTournament() {
        Blackjack::Room::RoundTournamentResult_Noti result;
        auto& mine = result.lstWinners.emplace_back();
        mine.strPlayerId = "me";
        mine.nRank = 1;
        mine.llTotalMoney = 900;
        mine.llTournamentChannelCode = 2002;
        return tell(result);
    }
    // Announced when the waiting that sendSitDown() began is over.
    const std::string stopWaiting = "type_waitingmoviecontrol_stop|";
};

TEST_F(RoomTest, ARefusedLoginOrChannelLeadsHomeAndThenToAnAlert) {
    const std::string maintenance = "alert NOTICE: " + LocalizedText::GetInstance().Get("431");
    const std::tuple<int, int, std::string> cases[] = {
        {7, 0, "alert Go to the home: Please try again.(7)"},
        {0, 8, "alert Go to the home: JoinChannel_Ans errorCode:8"},
        {105, 0, maintenance},
        {0, 105, maintenance},
    };
    for (const auto& [login, channel, alert] : cases) {
        open();
        // Both answers are on their way before anything is read. When the login is refused, the
        // channel's good answer still follows it and must not add a second alert or a second way
        // home.
        server->Send(about<Login_Ans>("me", login));
        EXPECT_EQ(tell(about<JoinChannel_Ans>("me", channel)), "lobby_gametohome|" + alert + "|");
        EXPECT_FALSE(facade.gs_oGameSock()->isConnected());
        // The table is taken down completely: the connection is closed and the proxy is no longer
        // registered.
        EXPECT_EQ(facade.retrieveProxy(CBlackjackProxy::NAME), nullptr);
    }
}

TEST_F(RoomTest, TheLoginsAnswerBringsBackNothingThatNewsHasOvertaken) {
    SMyInfo& me = global.gs_oMyInfo();
    auto login = about<Login_Ans>("me");
    login.llMoney = 500;
    login.llLevelExp = 60;
    login.strLevelName = "3";
    const auto known = [&] {
        return me.gs_llTotalMoney.toString() + " " + me.gs_llLevelExp.toString() + " " + me.gs_strLevel;
    };

    open();
    tell(login);
    EXPECT_EQ(known(), "500 60 3");

    open();
    // The news arrives after the visit was opened but before the login is answered. The answer
    // still says 500, 60 and 3, which is older, so 520, 100 and 4 have to stay.
    me.gs_llTotalMoney += 20;
    me.gs_llLevelExp += 40;
    me.gs_strLevel = "4";
    tell(login);
    EXPECT_EQ(known(), "520 100 4");
}

TEST_F(RoomTest, ARefusedTableLeavesANoticeForTheHomeScreenAndIsAvoided) {
    const std::tuple<int, int, std::string> cases[] = {
        {302, 1000, "Uh-oh! Unable to get in.\nTry again?(302)"},
        {300, 100000, "spin Oops! Unable to start.\nTry again?(300)"},
    };
    for (const auto& [result, channel, notice] : cases) {
        // The channel decides where the notice goes: the same kind of refusal is marked with
        // "spin" for channel 100000 and has no mark for 1000.
        CChannelListManager::getInstance().gs_iNowChannelCode(channel);
        open();
        auto joined = about<JoinChannel_Ans>("me");
        joined.strGameId = SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT;
        tell(joined);
        // The notice is left before the way home is announced, so it is already there when the
        // home screen comes up.
        EXPECT_EQ(tell(about<JoinTable_Ans>("me", result)), notice + "|lobby_gametohome|");
        EXPECT_TRUE(global.isCheckErrorTableUid("42"));
        // Takes the table off the list of those to avoid, so that the next round shows its own
        // entry and the check after the loop shows that a successful entry adds none.
        global.removeGameTableIdList("42");
    }
    enter();
    EXPECT_FALSE(global.isCheckErrorTableUid("42"));
}

TEST_F(RoomTest, OnlyAnErrorCodeHasTheLobbyTryAgain) {
    // Takes the body as it is, since the type matters here: a number and a string of digits both
    // count as a code, while a sentence does not, even with a number in it.
    const auto goHome = [this](auto body) {
        enter();
        facade.sendNotification(SFacadeMessage::GAMECOMMON_CHANGEMSG, body, SFacadeMessage::GAMECOMMON_GAMETOHOME);
        return heard();
    };
    EXPECT_EQ(goHome(105), "lobby_gametohome_by_loginfail|");
    EXPECT_EQ(goHome(std::string("105")), "lobby_gametohome_by_loginfail|");
    EXPECT_EQ(goHome(std::string("Please try again.(7)")), "lobby_gametohome|");
}

TEST_F(RoomTest, ASnapshotCannotSeatAnybodyBeyondTheTable) {
    auto room = roomOf({"ann", "me", "", "", "", "six"});
    // Too large for a signed 32-bit number, and far beyond the five seats that the model keeps to.
    room.clRoomInfo.nMaxPlayerCount = 4'000'000'000;
    room.clRoomInfo.nPlayState = SPlayStateEnum::PLAYSTATE_ALLINNEXT;
    enter(room);
    EXPECT_EQ(model().MAX_PLAYER(), 5u);
    // The list is indexed by seat number, so place 0 stays empty and ann on seat 1 comes second.
    // The sixth player has no seat to take and becomes a spectator.
    EXPECT_THAT(model().gs_vGamePlayers(), testing::ElementsAre("", "ann", "me", "", "", ""));
    EXPECT_THAT(model().gs_vSpectaters(), testing::ElementsAre("six"));
    EXPECT_FALSE(model().getPlayerInfoWithID("six")->gs_bIsPlayer);
    // The snapshot's all-in state is taken as plain playing.
    EXPECT_EQ(model().gs_myRoominfo().gs_iPlayState, SPlayStateEnum::PLAYSTATE_PLAYING);
    EXPECT_EQ(model().gs_myUserinfo()->gs_uiLevel, 1u);
}

TEST_F(RoomTest, ASnapshotTellsOneBetForEachPlayer) {
    auto room = roomOf({"me"});
    auto& bets = room.lstPokerGamePlayerInfo;
    // One record more than there are players, and all of them name me. The 500 of the first must
    // survive the later ones, in which no bet is set.
    bets.resize(room.lstGamePlayerInfo.size() + 1);
    for (auto& bet : bets) bet.strPlayerId = "me";
    bets.front().llTotalBetMoney = 500;
    enter(room);
    EXPECT_EQ(model().gs_myUserinfo()->gs_llTotalBetMoney, 500);
}

TEST_F(RoomTest, APrivateTableIsLockedWithMyId) {
    global.gs_bFreebetPrivate(true);
    enter();
    ASSERT_THAT(asked<ChangeRoomInfo_Req>(), SizeIs(1));
    // The password is not "me", the player id by which the table knows me, but another id from my
    // record.
    EXPECT_EQ(asked<ChangeRoomInfo_Req>()[0].strRoomPwd, "77");
}

TEST_F(RoomTest, ASnapshotOfALowerLayerIsAnErrorAndTheTableHearsNothing) {
    enter();
    Poker::Room::RoomInfo_Noti room;
    room.clRoomInfo.nRoomId = 7;
    EXPECT_EQ(tell(room), "");
    // Takes the errors out while reading them, so the expected one does not stay in the list.
    EXPECT_THAT(std::exchange(errors, {}), HasSubstr("LoadWithoutOptional error"));
}

TEST_F(RoomTest, EveryAnswerToASitDownEndsTheWaiting) {
    enter();
    join("dan");
    // Asks for a seat first, so that there is a waiting to end, and drops the announcement of its
    // start. What is returned then belongs to the answer alone.
    const auto answer = [this](const SitDown_Ans& sat) {
        model().sendSitDown(5);
        heard();
        return tell(sat);
    };
    EXPECT_EQ(answer(seatAnswer<SitDown_Ans>("me", 1, 404)), "sitdown_myfail|" + stopWaiting);
    EXPECT_EQ(answer(seatAnswer<SitDown_Ans>("nobody", 5)), stopWaiting);
    // Seat 6 is beyond the table. The answer ends the waiting but seats nobody, and dan stays a
    // spectator.
    EXPECT_EQ(answer(seatAnswer<SitDown_Ans>("dan", 6)), stopWaiting);
    EXPECT_FALSE(model().getPlayerInfoWithID("dan")->gs_bIsPlayer);

    auto seated = seatAnswer<SitDown_Ans>("dan", 5);
    seated.avatarInfo = "1003";
    EXPECT_EQ(answer(seated), "sitdown|" + stopWaiting);
    // The avatar comes as text and is kept as a number.
    EXPECT_EQ(model().getPlayer(5)->gs_iAvatarId, 1003);
    // True means that the chair is free, so it turns false once dan sits there and true again when
    // he stands up.
    EXPECT_FALSE(model().IsCheckChairSitDown(5));
    EXPECT_EQ(tell(seatAnswer<StandUp_Ans>("dan", 5)), "standup|");
    EXPECT_TRUE(model().IsCheckChairSitDown(5));
}

TEST_F(RoomTest, TheEndOfTheTableEndsTheWaitingToo) {
    enter();
    model().sendSitDown(5);
    server->close();
    // Losing the connection does not yet end the waiting; that happens only on the way out, in
    // OnClientExitRoom().
    EXPECT_EQ(heard(), "type_waitingmoviecontrol_start|main_socket_close_gameserver|");
    model().OnClientExitRoom();
    EXPECT_EQ(heard(), "lobby_gametohome|" + stopWaiting);
}

TEST_F(RoomTest, AnExitIsAskedForOnceUntilItIsRefused) {
    enter();
    model().sendExitRoom();
    model().sendExitRoom();
    EXPECT_THAT(asked<ExitRoom_Req>(), SizeIs(1));
    // A refusal meant for ann neither announces anything nor lets me ask again. Only my own does,
    // and then the second request goes out.
    EXPECT_EQ(tell(about<ExitRoom_Ans>("ann", 1)), "");
    EXPECT_EQ(tell(about<ExitRoom_Ans>("me", 1)), "exitroomfail|");
    model().sendExitRoom();
    EXPECT_THAT(asked<ExitRoom_Req>(), SizeIs(2));
}

TEST_F(RoomTest, NothingHidesAnExit) {
    enter();
    // An open dialog about the deposit must not hold back the news that somebody has left.
    proxy->gs_bNotEnoughDepositDlgOpen(true);
    EXPECT_EQ(tell(about<ExitRoom_Ans>("ann")), "roomexit ann|");
    EXPECT_EQ(model().getPlayer(1), nullptr);
    // Somebody the table has no record of is still announced, with an empty name.
    EXPECT_EQ(tell(about<ExitRoom_Ans>("nobody")), "roomexit |");
    EXPECT_EQ(tell(about<ExitRoom_Ans>("me")), "lobby_gametohome|");
    EXPECT_EQ(table->m_llTUID, 0);

    enter(roomOf({"ann"}));
    EXPECT_EQ(tell(about<ExitRoom_Ans>("me")), "lobby_gametohome|") << "without a record of mine";
}

TEST_F(RoomTest, ATournamentsResultHoldsMeAtTheTable) {
    CCollectionManager::getInstance().init();
    CChannelListManager::getInstance().gs_iNowChannelCode(1000);
    // Set before entering, because the hold applies only to a tournament; in an ordinary game the
    // same result lets me go.
    global.gs_oMyInfo().gs_strGameId = SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT;
    enter();
    // The result is not announced yet, but the money, the ticket and the win are booked at once.
    EXPECT_EQ(endTournament(), "");
    EXPECT_EQ(global.gs_oMyInfo().gs_llTotalMoney, 900);
    EXPECT_EQ(global.gs_nCurrentRoundTicket(), 2002);
    EXPECT_EQ(global.gs_vRoundTournament2RoundChannelCode(), std::vector{2002});
    EXPECT_EQ(CCollectionManager::getInstance().getPendantInfo(1000)->gs_nWinCount, 1);

    // Exits are swallowed while the result is held, even my own and even twice. Ann keeps her
    // place, and the closed connection goes unannounced as well; only OnClientExitRoom() leads
    // home.
    for (const char* id : {"ann", "me", "me"}) EXPECT_EQ(tell(about<ExitRoom_Ans>(id)), "");
    EXPECT_NE(model().getPlayer(1), nullptr);
    server->close();
    EXPECT_EQ(heard(), "");
    model().OnClientExitRoom();
    EXPECT_EQ(heard(), "lobby_gametohome|");
}

TEST_F(RoomTest, AnswersOfTheWayInChangeNothingAtTheTable) {
    enter();
    // These answers name ann. If the table took them for its own login, my player id would be
    // replaced by hers.
    EXPECT_EQ(tell(about<Login_Ans>("ann")) + tell(about<JoinChannel_Ans>("ann")) + tell(about<JoinTable_Ans>("ann")),
              "");
    EXPECT_EQ(global.gs_oMyInfo().gs_strPlayerId, "me");
    EXPECT_EQ(global.gs_oMyInfo().gs_strGameId, SDefine::GAMEID_BLACKJACK);
}

TEST_F(RoomTest, AResultOutOfTurnDoesNotHoldMeForGood) {
    enter();
    endTournament();
    // The table plays ordinary blackjack here, so a tournament's result does not keep me from
    // leaving.
    EXPECT_EQ(tell(about<ExitRoom_Ans>("me")), "lobby_gametohome|");

    global.gs_oMyInfo().gs_strGameId = SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT;
    enter();
    endTournament();
    server->close();
    // Nobody releases the result after the connection is lost, yet it is announced within a
    // minute.
    world.loop.advance(1min);
    EXPECT_THAT(heard(), testing::HasSubstr("roundtournament_noti"));
}

TEST_F(RoomTest, AModelThatHasGoneDoesNotTouchTheNextTable) {
    enter();
    // Keeps hold of the first table's proxy after the exit. Everything called on it below happens
    // while the second table is open and must neither be announced there nor send a request to the
    // server.
    const auto old = proxy;
    tell(about<ExitRoom_Ans>("me"));
    enter();
    old->gs_oGameModel().CallQueue("late");
    old->gs_oGameModel().sendSitDown(1);
    old->gs_oGameModel().sendIamReady(SBlackjackDefine::READY_ENDGAME);
    old->gs_oGameModel().OnClientExitRoom();
    old->AllUsersOfGameUpdate();
    EXPECT_EQ(heard(), "");
    EXPECT_THAT(asked<IamReadyForGameState_Req>(), SizeIs(0));
}

TEST_F(RoomTest, TheChatOptionHidesOnlyOthers) {
    enter();
    global.gs_bOptionEmoticonAndChat(false);
    EXPECT_EQ(tell(about<ChatMsg_Ans>("ann")), "");
    EXPECT_EQ(tell(about<ChatMsg_Ans>("me")), "userchat me|");
    global.gs_bOptionEmoticonAndChat(true);
    EXPECT_EQ(tell(about<ChatMsg_Ans>("ann")), "userchat ann|");
    global.gs_bAppSuspended(true);
    EXPECT_EQ(tell(about<ChatMsg_Ans>("ann")), "") << "while the program is suspended";
    // The suspension drops chat but not an exit, since a missed exit would leave ann sitting at
    // the table.
    EXPECT_EQ(tell(about<ExitRoom_Ans>("ann")), "roomexit ann|") << "nobody would tell him later";

    model().sendChat("a\r\nb");
    // The carriage return is removed before sending and the line feed is kept.
    EXPECT_EQ(asked<ChatMsg_Req>().at(0).strMsg, "a\nb");
}

TEST_F(RoomTest, ChipsFromOutsideReachMyRecordWhileTheTableIsOpen) {
    const auto credit = [this] {
        facade.sendNotification(SFacadeMessage::MAIN_TO_GAME_NOTI, BigInt(500),
                                SFacadeMessage::MAIN_SET_MONEY_TYPE_REFRESH_IN_GAME);
        return heard();
    };
    enter();
    EXPECT_EQ(credit(), "voz_updatemoney 500|");
    // Both sums in my record grow by the 500: from 1000 to 1500 in play and from 7000 to 7500 in
    // total.
    EXPECT_EQ(model().gs_myUserinfo()->gs_llPlayingMoney, 1500);
    EXPECT_EQ(model().gs_myUserinfo()->gs_llTotalMoney, 7500);
    visit->dispose();
    // After the visit has ended, nothing at the table listens for money any more.
    EXPECT_EQ(credit(), "");
}

TEST_F(RoomTest, ResultsWaitForThoseInTheHand) {
    enter();
    join("dan");
    FBCommon::Room::GameResult_Noti results;
    for (const char* id : {"me", "dan", "nobody"}) {
        auto& result = results.lstFBGameResult.emplace_back();
        result.strPlayerId = id;
        result.llTotalMoney = 300;
        result.nGameCountInRoom = 4;
        result.nWinCountInRoom = 1;
    }
    EXPECT_EQ(tell(results), "gameresultnoti dan nobody|");
    // One win in four games gives 25 percent.
    EXPECT_EQ(proxy->GetPlayerScoreInfo("dan")->gs_nWinPer(), 25);
    EXPECT_EQ(model().gs_myUserinfo()->gs_llTotalMoney, 7000);
    EXPECT_THAT(proxy->gs_vLevelUpInfo(), SizeIs(1));

    proxy->AllUsersOfGameUpdate();
    // The second update finds nothing left to tell, so my result is announced once.
    proxy->AllUsersOfGameUpdate();
    EXPECT_EQ(heard(), "gameresultnoti me|");
    EXPECT_EQ(model().gs_myUserinfo()->gs_llGameResultToTotalMoney, 300);
}

TEST_F(RoomTest, AResultOfMoneyAloneTakesNothingElseAway) {
    enter();
    global.gs_oMyInfo().gs_uiLevelId = 9;
    global.gs_oMyInfo().gs_llLevelExp = 123;
    // The service's own message, not the one of the same name in FBCommon that the test above
    // spells out in full.
    GameResult_Noti results;
    results.lstGameResult.emplace_back().strPlayerId = "me";
    results.lstGameResult[0].llBuyinMoney = 55;
    tell(results);
    const SGameResult& result = model().gs_aGameResult().at(0);
    // The message sets no level and no experience, so both are filled in from my global record.
    // Its buy-in of 55 becomes the money in the room.
    EXPECT_EQ(result.gs_uiLevelId, 9u);
    EXPECT_EQ(result.gs_llLevelExp, 123);
    EXPECT_EQ(result.gs_llTotalMoneyInRoom, 55);
}

TEST_F(RoomTest, ABonusCountsOncePerLevelUntilItIsShown) {
    open();
    for (const auto& [level, bonus] : {std::pair(7, 100), {7, 100}, {8, 300}}) {
        SLevelUpInfo entry;
        entry.gameresultdata.gs_uiLevelId = level;
        entry.gameresultdata.gs_llLevelUpBonusMoney = bonus;
        proxy->SetLevelUpInfo(entry);
    }
    // Level 7 came twice but counts once: 100 + 300 = 400. Once its dialog has been shown, only
    // the 300 for level 8 is left.
    EXPECT_EQ(proxy->GetDontApplyLevelUpMoney(), 400);
    proxy->gs_vLevelUpInfo()[0].bdialogshow = true;
    EXPECT_EQ(proxy->GetDontApplyLevelUpMoney(), 300);
}

}  // namespace
}  // namespace marovell
