/*
 * Drives the client's league manager against a scripted server and checks which league screens it
 * opens and closes. serve sets the history of tournaments that the server tells; signIn and
 * leaveTable then go through the manager's calls and return the notifications that were sent until
 * all was settled. The manager compares the tournament in play with the last one that ended and
 * keeps what it has shown, so the order of the steps within a test matters. The last tests read a
 * CLeagueInfo directly, without the manager.
 */
#include "VOZ/GDS/Tessaro/GetSlotTournamentUserGameHistList_Req.h"
#include "VOZ/GDS/Tessaro/GetSlotTournamentUserGameHistList_Res.h"
#include "VOZ/GDS/Tessaro/OnUpdateSlotTournamentUserRank_Noti.h"
#include "VOZ/GDS/Tessaro/SlotTournamentRefreshGameUserRank_Delivery.h"
#include "core/SDefine.h"
#include "core/time/CTimeManager.h"
#include "core/time/DelayCallManager.h"
#include "session/CLeagueInfo.h"
#include "session/CLeagueManager.h"
#include "session/ILeagueUserView.h"
#include "session/SessionWorld.h"

namespace marovell {
namespace {

using namespace VOZ::GDS::Tessaro;
using Hurn::SlotTournament::GameInfo;

GameInfo leagueGame(int uid, const char* mode, int state = CLeagueInfo::STATE_END) {
    GameInfo game;
    // The number serves as the start date too, so a higher one means a later tournament.
    game.gameUid = game.startDate = uid;
    game.modeName = mode;
    game.state = state;
    return game;
}

GameInfo inPlay(int uid, const char* mode) {
    return leagueGame(uid, mode, CLeagueInfo::STATE_PLAY);
}

class League : public Connected {
protected:
    League() {
        // High enough for the league, which is joined at level 4.
        global.gs_oMyInfo().gs_strLevel = "6";
        auto& row = server.on<SlotTournamentRefreshGameUserRank_Delivery, OnUpdateSlotTournamentUserRank_Noti>()
                        .highRankList.emplace_back();
        row.userId.name = "Anna Lee";
    }

    void serve(const std::vector<GameInfo>& games) {
        history.result.infoList.clear();
        for (const GameInfo& game : games) history.result.infoList.emplace_back().gameInfo = game;
    }
    std::string signIn(bool firstOfDay) {
        league.Clear();
        league.ReqLeagueInfo(firstOfDay);
        settle();
        league.StartLeagueView();
        // Asked for twice on purpose: the second call must not open another screen.
        league.StartLeagueView();
        return settle();
    }
    std::string leaveTable() {
        // Appointing only notes that the league is to be read again; the check afterwards sends
        // the request.
        league.AppointmentLeagueInfoReq();
        league.CheckAppointmentLeagueInfoReq();
        return settle();
    }

    CLeagueManager& league = CLeagueManager::GetInstance();
    // This is the answer that the server will give, so a change to it takes effect with the next
    // request.
    GetSlotTournamentUserGameHistList_Res& history =
        server.on<GetSlotTournamentUserGameHistList_Req, GetSlotTournamentUserGameHistList_Res>();
};

TEST_F(League, ChoosesItsFirstScreenOnce) {
    struct Case {
        std::vector<GameInfo> games;
        bool firstOfDay;
        std::string screen;
    };
    // Another tier than in the last ended tournament gives "change", the same tier or no ended
    // tournament gives "result", and later starts of the day give the plain list. The latest ended
    // one counts, wherever it stands; with equal dates it is the first in the list. A mode that
    // can't be read leads to the list as well.
    const Case cases[] = {
        {{inPlay(2, "tier3-2"), leagueGame(1, "tier2-1")}, true, "change"},
        {{inPlay(2, "tier3-2"), leagueGame(1, "tier2-1")}, false, "user_list"},
        {{inPlay(2, "tier3-2"), leagueGame(1, "tier3-1")}, true, "result"},
        {{inPlay(3, "tier3-2"), leagueGame(1, "tier2-1"), leagueGame(2, "tier3-1")}, true, "result"},
        {{inPlay(3, "tier3-2"), leagueGame(1, "tier2-1"), leagueGame(1, "tier3-1")}, true, "change"},
        {{inPlay(2, "tier3-2")}, true, "result"},
        {{inPlay(2, "broken"), leagueGame(1, "tier2-1")}, true, "user_list"},
    };
    for (const Case& test : cases) {
        serve(test.games);
        EXPECT_EQ(signIn(test.firstOfDay), "dialog_show_league_" + test.screen + " |");
    }
}

TEST_F(League, IsReadAnewAfterATable) {
    struct Bar : ILeagueUserView {
        std::shared_ptr<Node> node() override { return nullptr; }
        bool isDown() const override { return false; }
        void ShowDialog(Duration, bool) override {}
        void HideDialog(bool) override {}
        void CancelHideDialog() override {}
        void RefreshLeagueInfo() override { ++refreshes; }
        int refreshes = 0;
    };
    const auto bar = std::make_shared<Bar>();
    serve({inPlay(1, "tier1-1")});
    signIn(false);
    league.SetUserView(bar);
    // The server sent a full name, of which the list keeps the first word.
    EXPECT_EQ(league.GetLeagueInfo()->UserList().at(0).m_strName, "Anna");

    history.result.infoList[0].gameInfo.credits = 500;
    // The same tournament with a new prize refreshes the bar and opens nothing.
    EXPECT_EQ(leaveTable(), "");
    EXPECT_EQ(league.GetLeagueInfo()->Prize(), 500);
    EXPECT_EQ(bar->refreshes, 1);

    serve({leagueGame(1, "tier1-1")});
    EXPECT_EQ(leaveTable(), "");
    serve({inPlay(2, "tier2-1"), leagueGame(1, "tier1-1")});
    // Asking for the prize alone must not switch to tournament 2, or its announcement would be
    // lost before he leaves a table.
    league.ReqPrizePool();
    EXPECT_EQ(settle(), "");
    EXPECT_EQ(league.GetLeagueInfo()->GameUID(), 1);

    EXPECT_EQ(leaveTable(), "dialog_destory_league |dialog_show_league_change |");
    EXPECT_EQ(league.GetLeagueInfo()->GetLeagueName(), "Gambler");
    // The old view goes with the closed league, so the manager holds no bar any more.
    EXPECT_EQ(league.GetUserView(), nullptr);
}

TEST_F(League, IsJoinedWithTheFourthLevel) {
    serve({inPlay(1, "tier1-1")});
    global.gs_oMyInfo().gs_strLevel = "3";
    // A game id means that he sits at a table; the value for home is kept to be put back below.
    const std::string home = std::exchange(global.gs_oMyInfo().gs_strGameId, SDefine::GAMEID_BLACKJACK);
    league.StartLeagueView();
    EXPECT_EQ(settle(), "") << "the bar would hang over a running hand";
    global.gs_oMyInfo().gs_strGameId = home;
    league.StartLeagueView();
    EXPECT_EQ(leaveTable(), "dialog_show_league_user_list |");
    global.gs_oMyInfo().gs_strLevel = "4";
    // Reaching level 4 closes the list of the onlooker and announces the league as his own.
    EXPECT_EQ(leaveTable(), "dialog_destory_league |dialog_show_league_result |");
}

// He goes straight on to the next tournament, and then home.
TEST_F(League, IsAnnouncedAtHomeWhenItBeganMeanwhile) {
    serve({inPlay(1, "tier1-1")});
    signIn(false);
    serve({inPlay(2, "tier2-1"), leagueGame(1, "tier1-1")});
    global.gs_oMyInfo().gs_strGameId = SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT;
    // The new tournament is held back while he plays, and the league still shows number 1. It is
    // announced once the game id is empty and the league is read again.
    EXPECT_EQ(leaveTable(), "");
    league.RefreshLeagueInfo();  // he was home when it was asked for
    EXPECT_EQ(settle(), "");
    EXPECT_EQ(league.GetLeagueInfo()->GameUID(), 1);

    global.gs_oMyInfo().gs_strGameId.clear();
    EXPECT_EQ(leaveTable(), "dialog_destory_league |dialog_show_league_change |");
}

TEST_F(League, IsAnnouncedWithoutARankingThatNeverComes) {
    serve({inPlay(1, "tier1-1")});
    signIn(false);
    server.forget<SlotTournamentRefreshGameUserRank_Delivery>();
    serve({inPlay(2, "tier1-1"), leagueGame(1, "tier1-1")});
    EXPECT_EQ(leaveTable(), "dialog_destory_league |");
    // The screen waits for the ranking; when none has come after some seconds it opens without it.
    world.loop.advance(6s);
    EXPECT_EQ(settle(), "dialog_show_league_result |");
}

TEST_F(League, ReadsTierAndStepFromTheMode) {
    // Expected are tier and step, the name, and the ratios of the time bonus and the wheel. Case
    // and a prefix don't matter, 2.5 is cut to 2, and a step without a number is 0. Tier 0 and
    // tier 7 have no name and no time bonus. A mode needs exactly one tier and one dash; otherwise
    // SetInfo returns false.
    const std::pair<const char*, const char*> modes[] = {{"TIER3-2", "3-2 Master 4 2.0"},
                                                         {"mode_tier6-1", "6-1 Legend 10 5.0"},
                                                         {"tier 2.5 -x", "2-0 Gambler 2 1.5"},
                                                         {"tier-2", "0-2  0 0"},
                                                         {"tier7-1", "7-1  0 "},
                                                         {"tier1e99-1", "0-1  0 0"},
                                                         {"tier5", ""},
                                                         {"tier5-1-2", ""},
                                                         {"tier1-1tier2-2", ""},
                                                         {"", ""}};
    for (const auto& [mode, meaning] : modes) {
        CLeagueInfo info;
        const bool read = info.SetInfo(inPlay(1, mode));
        const std::string told = std::to_string(info.League()) + "-" + std::to_string(info.Step()) + " " +
                                 info.GetLeagueName() + " " + std::to_string(info.GetTimeBonusRatio()) + " " +
                                 info.GetWheelBonusRatio();
        EXPECT_EQ(read ? told : "", meaning) << mode;
    }
}

TEST_F(League, CountsDownToTheEndOfItsDay) {
    const auto at = [](Duration time) {
        CTimeManager::getInstance().gs_dateFromServer(20'000 * 24h + time);
        CLeagueInfo info;
        info.SetInfo(inPlay(1, "tier1-1"));
        return info;
    };
    // The day ends at 23:49:59 for the league: 2999 seconds after 23:00, of which the 600 ms leave
    // 2998 whole ones. At 23:55 that is over, and the count stays at 0 instead of going below.
    EXPECT_EQ(at(23h + 600ms).EndDate(), 2998);
    EXPECT_EQ(at(23h + 55min).EndDate(), 0);
    CLeagueInfo info = at(23h);
    EXPECT_EQ(info.EndDate(), 2999);
    // With the delayed calls dropped the count still goes down, so it must be reckoned from the
    // clock.
    DelayCallManager::GetInstance().Clear();
    world.loop.advance(10s);
    EXPECT_EQ(info.EndDate(), 2989);
    world.loop.advance(2h);
    // Reading the same tournament again after midnight doesn't start a new day's count.
    info.SetInfo(inPlay(1, "tier1-1"));
    EXPECT_EQ(info.EndDate(), 0);
}

}  // namespace
}  // namespace marovell
