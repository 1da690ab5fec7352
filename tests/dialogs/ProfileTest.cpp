/*
 * Shows player profiles built by hand and checks gauge, chips, statistics and pendants. The tests
 * edit one server answer and send it again for each case. Its user id decides the rest: 4711 is a
 * stranger, while the signed-in player's id makes the profile the player's own, which follows chip
 * changes and feeds the pendant collection.
 */
#include <gmock/gmock.h>

#include "VOZ/GDS/Tessaro/GetUserProfileInfo_Res.h"
#include "core/CApplicationFacade.h"
#include "core/CCollectionManager.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "dialogs/profile/CProfilePopupView.h"
#include "dialogs/profile/CProfileView.h"
#include "driver/Script.h"
#include "state/CChannelListManager.h"

namespace marovell {
namespace {

class ProfileTest : public testing::Test {
protected:
    ProfileTest() {
        game.play("player level 5 \n do sign-in");
        // The world to enter exists after signing in, which is why the scope is optional and
        // filled here.
        scope.emplace(game.player().world());
        player.basicGameInfo.userId.userKey.uid = 4711;
        player.basicGameInfo.userId.name = "Mimi de la Mer";
    }

    CProfileView& show() {
        // A copy is sent, so the tests can go on changing the answer and show it again.
        CApplicationFacade::getInstance().sendNotification(SFacadeMessage::DIALOG_SHOW_PROFILE,
                                                           decltype(answer)(answer));
        game.play("wait 0.6s");
        return *Popup::find<CProfileView>();
    }

    Script game;
    std::optional<WorldScope> scope;
    VOZ::GDS::Tessaro::GetUserProfileInfo_Res answer;
    // This refers into the answer, so it has to be declared after it.
    Hurn::UserManager::GameUserEx& player = answer.profile.gameUserEx;
};

TEST_F(ProfileTest, DrawsTheGauge) {
    auto& assets = player.gameUserAssetInfo;
    assets.minLevelExp = 100;
    // The level starts at 100 and the full bar is 352 wide. 199 of 200 gives 0.99 * 352 = 348; 105
    // would give 17 but is raised to 45, and 900 is held at 352. An empty range, with next equal
    // to the start, hides the bar instead of dividing by zero.
    const struct {
        int exp, next, width;
    } gauges[] = {{100, 200, 0}, {150, 100, 0}, {105, 200, 45}, {199, 200, 348}, {900, 200, 352}};
    for (const auto& [exp, next, width] : gauges) {
        assets.exp = exp;
        assets.maxLevelExp = next;
        const Node& bar = show().get("oLevelbar");
        EXPECT_EQ(bar.visible() ? bar.width() : 0, width) << exp << " of " << next;
    }
}

// At a tournament the server adds the stack to all chips, and the game's own record lacks the entry.
TEST_F(ProfileTest, ShowsTheChipsBesideATournamentAndFollowsThePlayersOwn) {
    CGlobalInfo& global = CGlobalInfo::getInstance();
    BigInt& known = global.gs_oMyInfo().gs_llTotalMoney = 22'300'000;
    const auto expectShown = [&](const std::string& chips) { game.play("expect oMineGoldtxt \"" + chips + "\""); };
    const auto change = [&](int chips) {
        known = chips;
        CApplicationFacade::getInstance().sendNotification(SFacadeMessage::MAIN_MYINFOUPDATE_USING_GLOBALINFO);
    };
    player.gameUserAssetInfo.totalMoney = 42'300'000;
    player.gameUserAssetInfo.level = 5;
    global.gs_strCurrentStage(SDefine::STAGE_GAME);
    global.gs_oMyInfo().gs_strGameId = SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT;
    CChannelListManager::getInstance().gs_iNowChannelCode(CChannelListManager::ROUND_CHANNEL_LASVEGAS2);
    show();
    // The same 42,300,000 reads 423,000 at home, so 300,000 is taken off at the tournament.
    expectShown("123,000");
    // The profile is a stranger's, so the player's own chips must not move it.
    change(21'300'000);
    expectShown("123,000");

    player.basicGameInfo.userId.userKey.uid = game.player().uid();
    show();
    // The player's chips fall from 21,300,000 to 20,300,000, and the shown amount follows by that
    // difference, from 123,000 to 113,000.
    change(20'300'000);
    expectShown("113,000");

    global.gs_strCurrentStage(SDefine::STAGE_HOME);
    global.gs_oMyInfo().gs_strGameId.clear();
    show();
    expectShown("423,000");
    global.gs_oMyInfo().gs_strLevel = "6";
    // Away from the tournament the new amount is shown whole: 19,300,000 reads 193,000.
    change(19'300'000);
    expectShown("193,000");
    game.play("expect oLevelTxt \"6\"");
}

TEST_F(ProfileTest, LetsOnlyThePlayersOwnWinsChangeHisPendants) {
    auto& games = player.gameUserInfoExs.gameUserInfoExList;
    games.resize(2);
    games[0].gameId = "SLOT";
    games[0].winCount = 7;
    games[1].gameId = "BLACKJACK";
    games[1].winCount = 4812;
    games[1].RTMWinCnt1000 = 5;
    games[1].RTMWinCnt3002 = 11;
    EXPECT_EQ(ProfileFacts(player).bestPendant(), "Pendant_Front_03_Sydney");
    const auto ownSydneyWins = [] { return CCollectionManager::getInstance().getPendantInfo(3002)->gs_nWinCount; };

    show();
    game.play("expect oNametxt \"Mimi\" \n expect statistic299 \"4,812\" \n expect no leagueArea \n tap bestPendant");
    // Looking at a stranger leaves the player's own collection at 0.
    EXPECT_EQ(ownSydneyWins(), 0);

    player.basicGameInfo.userId.userKey.uid = game.player().uid();
    show();
    game.play("expect no closePendants \n expect leagueArea");
    EXPECT_EQ(ownSydneyWins(), 11);

    // Without the blackjack entry the statistics fall to 0; the slot wins do not step in, and the
    // collection keeps its 11.
    games.pop_back();
    player.gameUserAssetInfo.maxTotalMoney = 1'000'000;
    show();
    game.play("expect statistic299 \"0\" \n expect statistic309 \"0\" \n expect getPendants");
    EXPECT_EQ(ownSydneyWins(), 11);
}

TEST_F(ProfileTest, PopupChangesItsFaceInPlace) {
    Popup::open<CProfilePopupView>()->OnRefresh({SProfilePopupRequest::AVATABUY, 12});
    game.play("tap buyAvatar \n wait 1s \n expect no alert-close \n expect no connect");
    // The second request reaches the popup after the purchase and swaps the buttons. The close
    // button is gone too, so the thanks button is the way out.
    Popup::open<CProfilePopupView>()->OnRefresh({SProfilePopupRequest::ITEMPURCHASED});
    game.play("expect no buyAvatar \n expect no profilepopupdata/close \n tap closeThanks");
    EXPECT_FALSE(Popup::find<CProfilePopupView>());
}

}  // namespace
}  // namespace marovell
