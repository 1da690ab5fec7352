/*
 * Plays the way from the start to the room and back, against a practice service whose behaviour a
 * test picks with play(). seen() lets time pass and names what is on the screen, such as "spinner
 * error-notice", and press() works a button by its name. Starting the same game again is the next
 * run on the same device, where a guest's account is still known; a new StartedGame begins without
 * one. A test must let the screen settle with seen() before it presses what should be there.
 */
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "core/CApplicationFacade.h"
#include "core/CCompositClassManager.h"
#include "startup/StartedGame.h"
#include "startup/login/AccountKeys.h"

namespace marovell {
namespace {

class SignIn : public testing::Test {
protected:
    StartedGame game;
};

TEST_F(SignIn, AGuestChoosesOnceAndIsSignedInFromThenOn) {
    EXPECT_EQ(game.seen(), "guest-button");
    // Slows the answers down, so that the spinner can be seen at all.
    game.practice.play("slow");
    game.press("guest-button");
    EXPECT_EQ(game.seen(1s), "spinner");
    EXPECT_EQ(game.seen(15s), "sign-out-button");
    game.practice.play("normal");
    const std::string uid = CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strUID();

    game.start();
    EXPECT_EQ(game.seen(), "sign-out-button");
    // The same number shows that the stored account was used and no second guest was created.
    EXPECT_EQ(CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strUID(), uid);
}

TEST_F(SignIn, EachAnswerOfTheServerLeadsSomewhere) {
    struct Case {
        const char* scene;
        const char* seen;   // after the guest button, where there is one
        const char* retry;  // after the button of the notice, once all is well again
    };
    // The last column depends on how far the sign-in had come. A failed joinMobile leaves no
    // account, so the guest has to choose again; after a failed authMobile the account exists and
    // the retry leads straight into the room. A lost joinMobile brings the choice back without a
    // notice.
    const Case cases[] = {
        {"normal", "sign-out-button", nullptr},
        {"maintenance", "spinner maintenance-notice", "guest-button"},
        {"update", "spinner update-notice", nullptr},
        {"message", "spinner server-notice", nullptr},
        {"messages", "spinner server-notice", nullptr},
        {"checkVersion:refused", "spinner error-notice", "guest-button"},
        {"checkVersion:malformed", "spinner error-notice", "guest-button"},
        {"checkVersion:error", "spinner error-notice", "guest-button"},
        {"checkVersion:lost", "spinner error-notice", "guest-button"},
        {"checkVersion:slow", "sign-out-button", nullptr},
        {"joinMobile:refused", "spinner error-notice", "guest-button"},
        {"joinMobile:malformed", "spinner error-notice", "guest-button"},
        {"joinMobile:lost", "guest-button", nullptr},
        {"joinMobile:slow", "sign-out-button", nullptr},
        {"authMobile:refused", "spinner error-notice", "sign-out-button"},
        {"authMobile:malformed", "spinner error-notice", "sign-out-button"},
        {"authMobile:lost", "spinner error-notice", "sign-out-button"},
        {"authMobile:slow", "sign-out-button", nullptr},
        {"restricted", "spinner restriction-notice", nullptr},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.scene);
        StartedGame fresh;
        fresh.practice.play(test.scene);
        // The scenes that fail at checkVersion stop before this button, those of joinMobile and
        // authMobile come after it.
        if (fresh.seen(10s) == "guest-button") fresh.press("guest-button");
        EXPECT_EQ(fresh.seen(10s), test.seen);
        // Has to come before the press, or the retry would meet the same failure.
        fresh.practice.play("normal");
        if (!test.retry) continue;
        fresh.press("notice-button");
        EXPECT_EQ(fresh.seen(), test.retry);
    }
}

TEST_F(SignIn, TheNoticesThatEndItLeadOutOfTheGame) {
    struct Case {
        nlohmann::json answer;
        std::vector<std::string> opened;
        bool quits;
    };
    const nlohmann::json tooOld = {{"minAppVersionNum", 1'000'001}};
    // Only the market and https addresses are opened; a file path or something like a command line
    // option must not reach the device. An old version and a closed service end the game even if
    // nothing was opened, a restricted account doesn't.
    const Case cases[] = {
        {{{"versionInfo", tooOld}, {"storeURL", "market://marovell"}}, {"market://marovell"}, true},
        {{{"versionInfo", tooOld}, {"storeURL", "file:///bin/sh"}}, {}, true},
        {{{"errorCode", 105}, {"errorMsg", "Closed."}}, {}, true},
        {{{"accountStatus", 90}, {"supportURL", "https://help.example/"}}, {"https://help.example/"}, false},
        {{{"accountStatus", 90}, {"supportURL", "--help"}}, {}, false},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.answer.dump());
        StartedGame fresh;
        bool quit = false;
        fresh.device.device.quit.add({fresh.device, [&] { quit = true; }});
        fresh.practice.play(Scene{.changes = test.answer.dump()});
        // The account's status is known only after the sign-in, so those cases have to pass the
        // choice first.
        if (fresh.seen() == "guest-button") fresh.press("guest-button");
        fresh.seen();
        fresh.press("notice-button");
        EXPECT_EQ(fresh.device.device.opened, test.opened);
        EXPECT_EQ(quit, test.quits);
    }
}

TEST_F(SignIn, AnAccountThatTheServerForgotIsForgottenHereToo) {
    game.seen();
    game.press("guest-button");
    game.seen();
    // With a changed token the server can't recognise the account, as if it had forgotten it.
    CGlobalInfo::getInstance().setCookietoString(guestKeys.token, "another");
    game.start();
    EXPECT_EQ(game.seen(), "spinner error-notice");
    // The keys have to be gone before the player retries. Otherwise the next attempt would send
    // them again and fail in the same way.
    EXPECT_FALSE(guestKeys.areAllSet());
    game.press("notice-button");
    EXPECT_EQ(game.seen(), "guest-button");
}

TEST_F(SignIn, APhoneWithoutANetworkTriesAgainWhenThePlayerAsks) {
    game.device.device.facts.maker = "Android";
    game.device.device.networkKind = NetworkKind::none;
    // The game has already been started by its fixture, so the new facts need another start.
    game.start();
    EXPECT_EQ(game.seen(), "network-notice");
    game.press("notice-button");
    // The press clears the notice, and the next look at the network follows between 400 and 600
    // milliseconds later.
    EXPECT_EQ(game.seen(400ms), "");
    EXPECT_EQ(game.seen(200ms), "network-notice");
    game.device.device.networkKind = NetworkKind::mobile;
    game.press("notice-button");
    EXPECT_EQ(game.seen(), "guest-button");
}

TEST_F(SignIn, AMaintenanceGoesOnUntilTheServerSaysOtherwise) {
    game.practice.play("maintenance");
    EXPECT_EQ(game.seen(), "spinner maintenance-notice");
    // A lost answer would normally bring the error notice. After a maintenance it proves nothing,
    // so the maintenance notice returns.
    game.practice.play("checkVersion:lost");
    game.press("notice-button");
    EXPECT_EQ(game.seen(), "spinner maintenance-notice");
}

TEST_F(SignIn, TellsHowLongAMaintenanceStillTakes) {
    struct Case {
        int seconds;
        const char *atOnce, *later;
    };
    // 3725 seconds are one hour, two minutes and five seconds. 90000 are a day and an hour, of
    // which only the hour is shown.
    for (const Case& test : {Case{3725, "01:02:05", "01:02:04"}, Case{90000, "01:00:00", "00:59:59"},
                             Case{1, "00:00:01", "00:00:01"}, Case{0, "00:00:00", "00:00:00"}}) {
        game.practice.play(Scene{.changes = R"({"serviceStatus": 1, "maintenanceRemainingTime": )" +
                                            std::to_string(test.seconds) + "}"});
        game.start();
        const auto timeLeft = [&](Duration after) {
            game.seen(after);
            return dynamic_cast<TextField&>(*StartedGame::find("time-left")).text();
        };
        // Read half a second after a full one, so that exactly one step of the clock lies between
        // the two readings.
        EXPECT_EQ(timeLeft(500ms), test.atOnce);
        EXPECT_EQ(timeLeft(1s), test.later);
    }
}

TEST_F(SignIn, SignsOutAndInAgainAsOftenAsThePlayerLikes) {
    game.seen();
    std::string uid;
    for (int time = 0; time < 20; ++time) {
        game.press("guest-button");
        // Stops the test here, as the next press needs this button.
        ASSERT_EQ(game.seen(), "sign-out-button");
        const std::string now = CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strUID();
        // Signing out keeps the guest's account: choosing again leads to the same number. Only the
        // first round has nothing to compare.
        EXPECT_TRUE(uid.empty() || uid == now);
        uid = now;
        game.press("sign-out-button");
        ASSERT_EQ(game.seen(), "guest-button");
    }
}

TEST_F(SignIn, ReturnsByItselfAfterAnErrorWhereverThatIsTold) {
    game.seen();
    game.press("guest-button");
    game.seen();
    // The false says that the player didn't ask for it. The game then signs in again by itself,
    // where the sign-out button leads back to the choice.
    const auto fail = [] { CApplicationFacade::getInstance().gs_oParentLayer()->FacebookLogOut(false); };
    // Held weakly, so that the test doesn't keep the old layer alive. That it has expired below
    // shows that nothing else does either.
    const std::weak_ptr<IMain> first = CApplicationFacade::getInstance().gs_oParentLayer();

    CCompositClassManager::getInterface().gs_oNaitiveAlertWindow()->showResourceLoadFail();
    game.press("OK");
    EXPECT_EQ(game.seen(), "sign-out-button");
    EXPECT_TRUE(first.expired());

    game.practice.play("slow");
    fail();
    EXPECT_EQ(game.seen(1s), "");  // no choice, and no spinner
    game.practice.play("normal");
    EXPECT_EQ(game.seen(10s), "sign-out-button");

    fail();
    // The second call comes before any time has passed and must not upset the return that the
    // first has begun.
    fail();  // by two connections that were lost together
    EXPECT_EQ(game.seen(), "sign-out-button");
}

}  // namespace
}  // namespace marovell
