/*
 * Starts the game against a practice service and a simulated device, and checks what the player is
 * shown when he signs in, is cut off, signs out or is asked something. Scenes make the service
 * refuse, stall or hang up, and the device's loop is advanced by hand. game.seen() names the
 * screen that comes up, or gives an empty string; tests that need home call it first, because the
 * fixture only presses the guest button.
 */
#include <gtest/gtest.h>

#include "core/CApplicationFacade.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "core/records/SAlertInfo.h"
#include "core/records/SLoadingRequest.h"
#include "display/Keyboard.h"
#include "display/TextField.h"
#include "driver/BlankPack.h"
#include "resources/text/LocalizedText.h"
#include "service/MessageClient.h"
#include "service/economy/Economy.h"
#include "session/FirstPageAlert.h"
#include "shell/CJov.h"
#include "startup/StartedGame.h"
#include "startup/social/CFBAPI.h"
#include "state/CMissionManager.h"

namespace marovell {
namespace {

class GameShell : public testing::Test {
protected:
    // The guest button can be pressed only once it is there, so the game runs up to it first. The
    // sign-in is still under way when a test begins.
    GameShell() {
        game.seen();
        game.press("guest-button");
    }

    // What the player reads in the alert, if there is one.
    static std::string alert() {
        // The text of an alert has one of these three ids; the first one found is read, and
        // without an alert the result is an empty string.
        for (const char* id : {"otxtType1", "otxtType2", "otxtType3"}) {
            if (const Node* text = StartedGame::find(id)) return static_cast<const TextField*>(text)->text();
        }
        return {};
    }
    static std::string chips() {
        const Node* total = StartedGame::find("chips");
        return total ? static_cast<const TextField*>(total)->text() : "";
    }
    static void signOut() {
        CGlobalInfo::getInstance().gs_bLogout(true);
        CApplicationFacade::getInstance().sendNotification(SFacadeMessage::GOTO_FIRSTPAGE, true);
    }
    // This is asked even after a sign-out, so the id must outlast the session: std::stoll throws
    // when there is no number to read.
    static std::int64_t uid() { return std::stoll(CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strUID()); }

    StartedGame game{CJov::factory(), blankPack()};
};

TEST(GameWithItsPictures, LoadsThemAndShowsHome) {
    StartedGame game{CJov::factory()};
    game.seen();
    game.press("guest-button");
    EXPECT_EQ(game.seen(), "homeuidata");
}

TEST_F(GameShell, ShowsThePlayerHisChips) {
    EXPECT_EQ(game.seen(), "homeuidata");
    EXPECT_EQ(chips(), "100,000");
    // Money is counted in hundredths of a chip: 2,500 paid is 25 more on the screen.
    game.practice.economy().wallets.pay(uid(), 2'500, "CF1121000003");
    game.device.loop.advance(1s);
    EXPECT_EQ(chips(), "100,025");
}

TEST_F(GameShell, KeepsTheLevelUpToDateAwayFromTheTable) {
    game.seen();
    CGlobalInfo& global = CGlobalInfo::getInstance();
    // At home the gain of 350 leads to level 3. The second gain is made at the stage of a game and
    // adds another 350 at the service, but the player's record must stay at 350.
    for (const auto stage : {SDefine::STAGE_HOME, SDefine::STAGE_GAME}) {
        global.gs_strCurrentStage(stage);
        game.practice.economy().levels.gain(uid(), 350);
        game.device.loop.advance(1s);
        EXPECT_EQ(global.gs_oMyInfo().gs_strLevel, "3");
        EXPECT_EQ(global.gs_oMyInfo().gs_llLevelExp, 350);
    }
}

TEST_F(GameShell, CoversTheWayToATableUntilItIsOpen) {
    game.seen();
    CApplicationFacade& facade = CApplicationFacade::getInstance();
    const auto isCoveredAfter = [&](std::string_view notification, Body body = nullptr) {
        facade.sendNotification(notification, body);
        game.device.loop.advance(2s);
        return facade.gs_oLoadingLayer()->children().front()->visible();
    };
    bool isLoaded = false;
    SLoadingRequest load{"blackjack", {World::current().untilItsEnd(), [&] { isLoaded = true; }}};
    SLoadingRequest again{"datadownload"}, home{"gametohome"};
    // The cover is taken off before each request, so what is seen afterwards is that request's
    // doing. The first two cover the screen and the way home doesn't. The exchange resets the
    // flag, or the second would be credited with the load of the first.
    for (SLoadingRequest* const request : {&load, &again, &home}) {
        EXPECT_FALSE(isCoveredAfter(SFacadeMessage::MAIN_LOADINGCLOSE));
        EXPECT_EQ(isCoveredAfter(SFacadeMessage::TESSARO_LOADING, *request), request != &home) << request->id;
        EXPECT_EQ(std::exchange(isLoaded, false), request == &load) << request->id;
    }
}

TEST_F(GameShell, EachFailureOfTheServersIsToldAndLeadsBack) {
    const std::pair<const char*, const char*> cases[] = {
        {"GMS_ServerListEx_Req:refused", "93%_essserverlistex_ans fail :1"},
        {"GMS_ServerListEx_Req:lost", "Disconnected GLS Server"},
        {"GMS_ServerListEx_Req:malformed", "Connection error \nPlease sign in again."},
        {"InitSession_Req:refused", "93%_essinitsessionres fail :1"},
        {"InitSession_Req:lost", "Disconnected VOZ Server"},
        {"Auth_Req:connected", "DUPLICATE_CONNECT"},
        {"Auth_Req:lost", "Disconnected VOZ Server"},
        {"Auth_Req:malformed", "Connection error \nPlease sign in again."},
        {"GetGameUserMaster_Req:refused", "Connection error 1\nPlease sign in again."},
        {"GetGameUserMaster_Req:lost", "Disconnected VOZ Server"},
        {"GetGameUserAssetInfo_Req:error", "Connection error 500\nPlease sign in again."},
        {"GetGameUserAssetInfo_Req:lost", "Disconnected VOZ Server"},
    };
    game.seen();
    for (const auto& [scene, message] : cases) {
        SCOPED_TRACE(scene);
        game.practice.play(scene);
        game.start();
        EXPECT_EQ(game.seen(5s), "");
        EXPECT_EQ(alert(), message);
        // The service must answer properly again before the alert is closed, for closing it begins
        // the next sign-in, which has to reach home.
        game.practice.play("normal");
        game.press("alert-ok");
        EXPECT_EQ(game.seen(5s), "homeuidata");
        EXPECT_EQ(alert(), "");
    }
}

TEST_F(GameShell, LostConnectionsLeadBackFromTheBackgroundToo) {
    game.seen();
    const std::uint16_t platform = game.practice.platform().port();
    game.device.network.cut(platform);
    game.device.loop.advance(1s);
    EXPECT_EQ(alert(), "Network connection was lost.");
    game.practice.play("authMobile:slow");
    game.press("alert-ok");
    // The slow scene holds the sign-in back beyond the usual wait of seen(), so nothing is there
    // yet, and home comes in the five seconds after.
    EXPECT_EQ(game.seen(), "");
    EXPECT_EQ(game.seen(5s), "homeuidata");

    game.practice.play("normal");
    game.device.device.deactivated();
    game.practice.platform().find(uid())->end();
    // Ten seconds pass in the background without a word of the loss; coming back then signs in by
    // itself, and the platform has a connection for the same player again.
    game.device.loop.advance(10s);
    EXPECT_EQ(alert(), "");
    game.device.device.activated();
    EXPECT_EQ(game.seen(), "homeuidata");
    EXPECT_NE(game.practice.platform().find(uid()), nullptr);
}

TEST_F(GameShell, NoLesserAlertHidesTheEndOfTheSession) {
    ASSERT_EQ(game.seen(), "homeuidata");
    FirstPageAlert::show("Lost");
    CApplicationFacade::getInstance().sendNotification(
        SFacadeMessage::DIALOG_SHOW_ALERTDIALOG,
        SAlertInfo{.strType = SAlertInfo::ALERT_TYPE_CLOSE, .strMessage = "Bought"});
    EXPECT_EQ(alert(), "Lost");
}

TEST_F(GameShell, AnAlertThatAsksNothingCanBeClosed) {
    game.seen();
    CApplicationFacade::getInstance().sendNotification(SFacadeMessage::DIALOG_SHOW_ALERTDIALOG);
    game.press("alert-ok");
    EXPECT_EQ(game.seen(), "homeuidata");
}

TEST_F(GameShell, TheKeysAnswerAnAlertWithWhatTakesNothingAway) {
    game.seen();
    Owner listener;
    std::string answers;
    for (const std::string_view type : {SAlertInfo::ALERT_TYPE_TWOBTN, SAlertInfo::ALERT_TYPE_CLOSE}) {
        const SAlertInfo alert{.strType = type,
                               .oOkCallBackFunc = {listener, [&] { answers += "ok "; }},
                               .oCancelCallBackFunc = {listener, [&] { answers += "no "; }}};
        for (const auto press : {&Keyboard::enter, &Keyboard::escape}) {
            CApplicationFacade::getInstance().sendNotification(SFacadeMessage::DIALOG_SHOW_ALERTDIALOG,
                                                               SAlertInfo(alert));
            game.seen();
            (Keyboard::current().*press)();
        }
    }
    // With two buttons both keys give the no, and with an alert that can just be closed both give
    // the ok.
    EXPECT_EQ(answers, "no no ok ok ");
    EXPECT_EQ(game.seen(), "homeuidata");
}

TEST_F(GameShell, TellsThatThePlayerSignedInElsewhere) {
    game.seen();
    const std::string elsewhere = LocalizedText::GetInstance().Get("150");
    for (const bool inBackground : {false, true}) {
        if (inBackground) game.device.device.deactivated();
        // Both clients use the same player and token, so the second sign-in turns the first out.
        // Pressing ok signs the game in again, which in its turn closes the other client.
        MessageClient other(game.service);
        EXPECT_EQ(
            other.signIn(game.practice, uid(), CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strhurnAccessToken),
            0);
        game.device.loop.advance(1s);
        EXPECT_EQ(alert(), inBackground ? "" : elsewhere);
        if (inBackground) game.device.device.activated();
        EXPECT_EQ(alert(), elsewhere);
        game.press("alert-ok");
        EXPECT_EQ(game.seen(), "homeuidata");
        EXPECT_TRUE(other.closed);
    }
}

TEST_F(GameShell, SigningOutEndsTheTableFromInsideAnAlert) {
    game.seen();
    CApplicationFacade& facade = CApplicationFacade::getInstance();
    // A bare Owner plays the table. It also owns the callback that signs out, so it is disposed
    // while that callback runs; the test's own pointer keeps it alive to be asked afterwards.
    const auto table = std::make_shared<Owner>();
    facade.gs_oCurrentGame(table);
    SAlertInfo question{.strType = SAlertInfo::ALERT_TYPE_TWOBTN,
                        .strMessage = "Leave?",
                        .oOkCallBackFunc = {*table, [&] { signOut(); }}};
    facade.sendNotification(SFacadeMessage::DIALOG_SHOW_ALERTDIALOG, question);
    game.press("alert-yes");
    EXPECT_TRUE(table->disposed());
    EXPECT_EQ(facade.gs_oCurrentGame(), nullptr);
    EXPECT_EQ(game.seen(), "guest-button");
    EXPECT_EQ(game.practice.platform().find(uid()), nullptr);
    game.press("guest-button");
    EXPECT_EQ(game.seen(), "homeuidata");
}

TEST_F(GameShell, NoRewardOfAGameOpensAfterTheSignOut) {
    game.seen();
    CMissionManager& missions = CMissionManager::getinstance();
    missions.onStartGame();
    CGlobalInfo::getInstance().gs_oMyInfo().gs_strGameId = SDefine::GAMEID_BLACKJACK;
    missions.setSuccessMission(4, "500", 2);
    missions.onNextCompleteMission();
    // No time passes between the reward and the sign-out, so whatever the missions had put off for
    // later would show up in the next session.
    signOut();
    game.press("guest-button");
    EXPECT_EQ(game.seen(), "homeuidata");
    EXPECT_EQ(StartedGame::find("missioncompletepopupuidata"), nullptr);
}

TEST_F(GameShell, TheSocialNetworkAnswersNobodyWhoSignedOut) {
    game.seen();
    // The callback is bound to the current world, and signing out before the second has passed
    // must silence it. That round comes last, as nobody signs in again after it.
    for (const bool signsOut : {false, true}) {
        bool answered = false;
        const auto hear = [&](bool, const std::string&) { answered = true; };
        CFBAPI::getInstance()->onSendFBFriend({World::current().untilItsEnd(), hear});
        if (signsOut) signOut();
        game.device.loop.advance(1s);
        EXPECT_NE(answered, signsOut);
    }
}

TEST_F(GameShell, CanBeLeftWhileItStillLoads) {
    // The moments add up: the log-out comes at 0, 20, 80, 180 and 380 ms. There may be no parent
    // layer yet, hence the check. No button is pressed afterwards, so the game must find its own
    // way home.
    for (const Duration moment : {0us, 20000us, 60000us, 100000us, 200000us}) {
        game.device.loop.advance(moment);
        const auto& parent = CApplicationFacade::getInstance().gs_oParentLayer();
        if (parent) parent->FacebookLogOut(false);
    }
    EXPECT_EQ(game.seen(), "homeuidata");
    EXPECT_EQ(alert(), "");
}

}  // namespace
}  // namespace marovell
