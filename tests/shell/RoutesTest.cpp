/*
 * Sends the shell its notifications directly, or sets the state they depend on, and checks through
 * a played script which screen, sound or count follows. Each test begins signed in with the
 * player's world current, so that the singletons it asks are that player's. Several tests then
 * sign in anew, to show what a session takes away with it.
 */
#include <gmock/gmock.h>

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/CSpecialBonusManager.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "core/records/SLoadingRequest.h"
#include "display/Quad.h"
#include "driver/Script.h"
#include "platform/Platform.h"
#include "platform/sound/Sound.h"
#include "resources/text/LocalizedText.h"
#include "state/CInventoryManager.h"
#include "state/bodies/SMissionNotice.h"
#include "ui/popup/CDialogManager.h"

namespace marovell {
namespace {

struct ShellRoutes : testing::Test {
    ShellRoutes() {
        game.play("do sign-in \n wait 1s");
        scope.emplace(game.player().world());
    }

    static void send(std::string_view name, Body body = nullptr) {
        CApplicationFacade::getInstance().sendNotification(name, body);
    }
    // Sent with false, the notification brings the wallet back without a tap; GameShell::signOut
    // sends true and ends at the guest button instead.
    void signInAnew() {
        send(SFacadeMessage::GOTO_FIRSTPAGE, false);
        game.play("wait 3s \n expect wallet");
    }

    Script game;
    // Declared after the game, so it is gone before the player's world is. It stays empty until
    // the sign-in script has run.
    std::optional<WorldScope> scope;
};

TEST_F(ShellRoutes, TheBackKeyAsksToQuitUnlessThePlayerPlays) {
    CDialogManager::getInstance().addPopUp(std::make_shared<Quad>(10, 10));
    signInAnew();
    CGlobalInfo::getInstance().gs_strCurrentStage(SDefine::STAGE_GAME);
    // The pop-up from before the new sign-in must be gone by now, or this back would ask too, as
    // it does once another one is added below.
    game.play("back \n expect no NO");
    CDialogManager::getInstance().addPopUp(std::make_shared<Quad>(10, 10));
    game.play("back \n tap NO");
    EXPECT_FALSE(game.person().wantsEnd());
    game.play("back \n tap OK");
    EXPECT_TRUE(game.person().wantsEnd());
}

TEST_F(ShellRoutes, ATimedLoadOnlyFillsTheBar) {
    // No group has this id, yet the bar gets from text 2 to text 4 in about a second, for the
    // request goes by time.
    send(SFacadeMessage::TESSARO_LOADING, SLoadingRequest{.id = "no such group", .timeMove = true});
    game.play("wait 0.05s \n expect \"" + localized(2) + "\" \n wait 1s \n expect \"" + localized(4) + "\"");
}

TEST_F(ShellRoutes, ASignOutEndsANoticeButNotThoseAfterIt) {
    // The second round shows that the sign-out of the first took away only its own notice.
    for (int session = 0; session < 2; ++session) {
        send(SFacadeMessage::DIALOG_SHOW_NOTIFICATION, std::string("Soon\nwe close"));
        game.play("expect operator-notice has Soon");
        signInAnew();
        game.play("expect no operator-notice");
    }
}

TEST_F(ShellRoutes, SecondsAreCountedOnceWhateverSessionsThereWere) {
    signInAnew();
    CSpecialBonusManager::getInstance().gs_iRemainTop100Time(100);
    // Two sessions have begun by now; if the clock of the first still ran too, ten seconds would
    // take off 20 and leave 80.
    game.play("wait 10s");
    EXPECT_EQ(CSpecialBonusManager::getInstance().gs_iRemainTop100Time(), 90);
}

TEST_F(ShellRoutes, TheLobbyIsQuietWhereTheNetworkIsSlow) {
    const Sound& sound = World::current().platform().sound;
    for (const auto& [country, hasMusic] : {std::pair("CH", true), {"IN", false}}) {
        CGlobalInfo::getInstance().gs_strCountryCode(country);
        signInAnew();
        EXPECT_EQ(sound.playing("bgm_lobby"), hasMusic) << country;
    }
}

// What no script comes to in its play.
TEST_F(ShellRoutes, TheRareOnesReachTheirScreens) {
    send(SFacadeMessage::TYPE_EVENT_LOBBY_MISSIONACHIEVE,
         SMissionNotice{SMissionNotice::TYPE_IN_PROGRESS, "Gifts (1 / 3)"});
    game.play("expect missionbanner/message has Gifts \n until no missionbanner");

    send(SFacadeMessage::DIALOG_SHOW_LEAGUE_USER_LIST);
    game.play("until leagueHandle");
    send(SFacadeMessage::DIALOG_HIDE_LEAGUE_USER_LIST);
    game.play("expect no leagueHandle");

    send(SFacadeMessage::DIALOG_SHOW_WEEKLYBONUS);
    game.play("until weeklybonus");
}

TEST_F(ShellRoutes, ASeasonsPackageIsClosedOrBoughtAndItsTicketsAreFetched) {
    send(SFacadeMessage::DIALOG_SHOW_PROMOTION_PACKAGE);
    game.play("tap seasonpackagedata/close \n until no seasonpackagedata");

    send(SFacadeMessage::DIALOG_SHOW_PROMOTION_PACKAGE);
    game.play("tap pack1 \n tap Buy \n until no seasonpackagedata \n expect wallet \n wait 1s");
    EXPECT_GT(CInventoryManager::getInstance().getHasTicketCount(), 0);
}

TEST_F(ShellRoutes, AnErrorMessageShowsNothingButEndsTheSessionAfterTheNextBreak) {
    const auto session = CApplicationFacade::getInstance().gs_oParentLayer();
    send(SFacadeMessage::MAIN_ERROR_MESSAGE_ALERT, std::string("Security Error!"));
    game.play("wait 1s \n expect no alert-ok");
    EXPECT_EQ(CApplicationFacade::getInstance().gs_oParentLayer(), session);
    // The parent layer changes with the session, so the unchanged one above means that the message
    // alone has ended nothing.
    game.play("minimise \n restore \n wait 3s \n expect wallet");
    EXPECT_NE(CApplicationFacade::getInstance().gs_oParentLayer(), session);
}

}  // namespace
}  // namespace marovell
