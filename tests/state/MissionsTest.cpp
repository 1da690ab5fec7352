/*
 * Checks how mission progress, level-ups and chip milestones become notices and reward popups. The
 * tests drive CMissionManager through the events of a game: onStartGame, setSuccessMission,
 * onGameOver and onAssetsRefreshed, then onNextCompleteMission for each popup that closes.
 * Overheard records the notifications as short texts, and each helper takes what has been heard so
 * far, so an expectation covers only the latest step. The manager and the player's record are
 * shared state, which is why the helpers set level, chips and game id in a fixed order.
 */
#include <gmock/gmock.h>

#include "base/NumberText.h"
#include "core/SFacadeMessage.h"
#include "core/records/SMoneyUpdate.h"
#include "resources/Pack.h"
#include "resources/loading/CAssetManager.h"
#include "resources/text/LocalizedText.h"
#include "state/CMissionManager.h"
#include "support/Overheard.h"

namespace marovell {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The body's type decides the wording, not the notification's name. What matches none of the known
// types must carry an int, such as the level-up popup, which becomes "dialog_show_levelup 1".
std::string tellOfMissions(const Notification& sent) {
    if (const auto* notice = sent.body().as<SMissionNotice>()) return std::to_string(notice->type) + " " + notice->msg;
    if (const auto* result = sent.body().as<SMissionResult>()) {
        return (result->daily ? "today " : "weekly ") + result->strPrizeMoney;
    }
    if (const auto* update = sent.body().as<SMoneyUpdate>()) return "chips " + update->updatemoney.toString();
    if (const auto* milestone = sent.body().as<double>()) return "milestone " + numberText(*milestone);
    return sent.name() + " " + std::to_string(sent.body<int>());
}

// Loads the real texts and mission table of the game. The texts come first and get a second of
// loop time, since descriptions in the table are taken from them.
struct Missions : testing::Test {
    Missions() {
        LocalizedText::GetInstance().Load("../files/resourceAnd/main/language/LocalizedText.csv", "en");
        world.loop.advance(1s);
        const auto file = world.files.programFolder / "files/resourceAnd/main/tessaro/home/missiontabledata.xml";
        CAssetManager::getInstance().assetLoadProcess("missiontabledata", readXml(world.files.read(file).value()));
    }

    static CMissionManager& missions() { return CMissionManager::getinstance(); }
    // Returns only what this push has caused, provided that whatever was heard before has been
    // taken. Callers that ignore the result use it to discard earlier notifications too.
    std::vector<std::string> push(int type, int count) {
        missions().setSuccessMission(type, "500", count);
        return heard.take();
    }
    std::vector<std::string> nextReward() {
        missions().onNextCompleteMission();
        return heard.take();
    }
    // Rewards need both events: the end of the game and then the refreshed assets, from which the
    // chips are known. The game id is cleared first because notices are held back while it is set.
    std::vector<std::string> comeHome() {
        player.gs_strGameId.clear();
        missions().onGameOver();
        missions().onAssetsRefreshed();
        return heard.take();
    }
    // The starting level must be set before onStartGame, which notes it; the new one is assigned
    // silently and compared after the game.
    void play(const char* fromLevel, const char* toLevel) {
        player.gs_strLevel = fromLevel;
        missions().onStartGame();
        player.gs_strLevel = toLevel;
    }
    // Earns several rewards in one game: the level-up with its bonus, the milestone of 100,000,000
    // that lies between 90 and 600 million, and a daily mission.
    void playToAFortune(const char* fromLevel, const char* toLevel) {
        player.gs_llTotalMoney = 90'000'000;
        play(fromLevel, toLevel);
        player.gs_llTotalMoney = 600'000'000;
        missions().gs_nLevelupBonusMoney(100);
        push(4, 2);
    }

    // Declared first, so it is built before player and heard and outlives them.
    PackWorld world;
    SMyInfo& player = CGlobalInfo::getInstance().gs_oMyInfo();
    Overheard heard{{SFacadeMessage::TYPE_EVENT_LOBBY_MISSIONACHIEVE, SFacadeMessage::DIALOG_SHOW_MISSIONCOMPLETERESULT,
                     SFacadeMessage::DIALOG_SHOW_LEVELUP, SFacadeMessage::DIALOG_SHOW_EVENTMISSION,
                     SFacadeMessage::DIALOG_SHOW_CONGRATULATIONSRESULT, SFacadeMessage::MAIN_REFRESH_MYMONEY},
                    tellOfMissions};
};

TEST_F(Missions, AreReadFromThePack) {
    EXPECT_EQ(missions().getTodayMissionInfo(1024)->strDescript, LocalizedText::GetInstance().Get("252"));
    EXPECT_EQ(missions().gs_vInviteMissionTable().at(1).strDescript, "100,000");
    EXPECT_EQ(missions().gs_vInviteMissionTable().at(3).iMissionNum, 100);
    // Must stop the test on failure, as back() on an empty table would be undefined.
    ASSERT_EQ(missions().gs_vWeeklyBonusTable().size(), 5);
    const SWeeklyInfo& highest = missions().gs_vWeeklyBonusTable().back();
    EXPECT_EQ(highest.GetReward(5), "19000000");
    EXPECT_TRUE(MissionTables::gs_oHashWeeklyBonusTicketData().contains(highest.GetReward(6)));
}

TEST_F(Missions, AreAnnouncedAtHomeAndWaitAtATable) {
    EXPECT_THAT(push(3, 1), IsEmpty());
    EXPECT_EQ(missions().gs_iWeeklyMissionType(), 0);
    // The leading number is the notice's type: 2 for progress such as 7 of 8, 1 for a mission that
    // is done.
    EXPECT_THAT(push(2, 7), ElementsAre("2 Win hands (7 / 8)"));
    EXPECT_THAT(push(16384, 6), ElementsAre("1 Play round 1 (6 / 6)", "weekly 500"));
    // The count may pass the goal, and a repeated success is announced and rewarded again; nothing
    // here filters duplicates.
    for (int times = 0; times < 2; ++times) EXPECT_THAT(push(2, 9), ElementsAre("1 Win hands (9 / 8)", "today 500"));

    player.gs_strGameId = "BLACKJACK-ROUND";
    EXPECT_THAT(push(16384, 6), IsEmpty());
    // The success isn't lost at the table: it waits in this list until the player is home.
    EXPECT_EQ(missions().gs_vCurrentMissionList().size(), 1);
}

TEST_F(Missions, RewardsOfAGameComeOneAfterTheOther) {
    player.gs_strGameId = "BLACKJACK";
    playToAFortune("4", "12");
    missions().gs_bEventMissionComplete(true);
    push(32768, 2);

    EXPECT_THAT(nextReward(), IsEmpty()) << "a popup from before the game closes";
    EXPECT_THAT(comeHome(), ElementsAre("dialog_show_levelup 1"));
    // The order is fixed and doesn't follow that of earning: the weekly reward was pushed after
    // the daily one and yet comes before it.
    for (const char* popup : {"dialog_show_levelup 2", "dialog_show_eventmission 2", "weekly 500"}) {
        EXPECT_THAT(nextReward(), ElementsAre(popup));
    }
    EXPECT_EQ(missions().gs_strUnLockCity(), "Macau");
    EXPECT_THAT(nextReward(), IsEmpty());
    // The daily reward isn't sent by the closing popup itself but a moment later, so the loop has
    // to run before it can be heard.
    world.loop.advance(1s);
    EXPECT_THAT(heard.take(), ElementsAre("today 500"));
    EXPECT_THAT(nextReward(), ElementsAre("milestone 100000000"));
    EXPECT_THAT(nextReward(), IsEmpty());
}

TEST_F(Missions, OnlyAMissionsRewardOutlastsTheNextGameWhenHeIsOffBeforeTheChipsAreKnown) {
    // The next game begins either before the chips arrive or just after. In both cases the bonus
    // only updates the chips, and the level-up and milestone popups are dropped.
    for (const bool isTableFound : {false, true}) {
        player.gs_strGameId = "BLACKJACK-ROUND";
        playToAFortune("11", "12");
        missions().onGameOver();
        if (isTableFound) missions().onStartGame();
        missions().gs_nLevelupBonusMoney(100);
        missions().onAssetsRefreshed();
        EXPECT_THAT(heard.take(), ElementsAre("chips 100"));
        if (!isTableFound) missions().onStartGame();
        // The second game started at level 12 with the full sum, so it earns nothing itself; only
        // the mission's reward is left to come.
        EXPECT_THAT(comeHome(), IsEmpty());
        world.loop.advance(1s);
        EXPECT_THAT(heard.take(), ElementsAre("today 500"));
    }
}

TEST_F(Missions, RewardsGoOnAfterASignInThatHasClosedOne) {
    play("11", "12");
    missions().gs_nLevelupBonusMoney(100);
    EXPECT_THAT(comeHome(), ElementsAre("dialog_show_levelup 1"));
    // Without this the manager would still be waiting for the level-up popup to close, and the
    // event popup of the next game could not open at once.
    missions().forgetRewards();
    EXPECT_THAT(nextReward(), IsEmpty());

    play("12", "12");
    missions().gs_bEventMissionComplete(true);
    EXPECT_THAT(comeHome(), ElementsAre("dialog_show_eventmission 2"));
}

TEST_F(Missions, TheBonusOfALowerLevelIsToldAlsoWhenTheTableHasCelebratedTheLast) {
    play("2", "3");
    missions().gs_vRewardLevel().push_back(3);
    missions().gs_nLevelupBonusMoney(100);  // of level 2, which a hand that he had left has brought
    EXPECT_THAT(comeHome(), ElementsAre("dialog_show_levelup 1"));
}

TEST_F(Missions, ALateLevelBonusIsWaitedForAWhile) {
    // The wait ends somewhere between 2 and 6 seconds: a bonus after 2 still brings its popup, one
    // after 6 brings none, even with 5 more seconds to go.
    for (const auto late : {2s, 6s}) {
        play("25", "26");
        EXPECT_THAT(comeHome(), IsEmpty());
        world.loop.advance(late);
        missions().gs_nLevelupBonusMoney(100);
        world.loop.advance(5s);
        EXPECT_EQ(heard.take().size(), late == 2s);
    }
}

}  // namespace
}  // namespace marovell
