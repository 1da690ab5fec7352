/*
 * Checks how the game registers for push messages, passes the token to the web server and shows
 * notifications. The test plays the phone through report() and compares what was asked of the
 * phone, by calls(), and of the server, by requests(); both lists are emptied when read. A version
 * check handed to Init is held back until a token, a failure or a time limit comes. The last test
 * follows the same order through a whole started game.
 */
#include <gmock/gmock.h>

#include "platform/network/HttpServer.h"
#include "startup/StartedGame.h"
#include "startup/push/CLocalPushManager.h"
#include "startup/push/CPushManager.h"

namespace marovell {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// A phone of either kind, and a web server that writes down what it is asked for.
class PushTest : public testing::Test {
protected:
    PushTest() {
        world.phone.supported = true;
        world.device.facts.maker = "Android";
        CGlobalInfo& global = CGlobalInfo::getInstance();
        // The managers are members and so already exist, made before the phone was marked as
        // supported. What they do must depend on its state at the time of a call.
        global.gs_oPushManager(push);
        global.gs_oLocalPushManager(notifications);
        global.gs_strVersionCheckURL("https://web.example/version");
        global.gs_oMobileAppInfo().gs_strBaseURL = "https://web.example/";
        global.gs_strTestBundleID("test");
        global.gs_strGoogleProjectID("sender");
        server.onRequest = {world, [this](const HttpRequest& request, const HttpReply& reply) {
                                const bool tellsToken = request.url == "/authMobile.php";
                                // The token is joined to the address: "/authMobile.php" with
                                // "token" is noted as "/authMobile.phptoken".
                                asked.push_back(request.url + (tellsToken ? valueOf(request.form, "deviceToken") : ""));
                                reply({.status = 200, .body = "{}"});
                            }};
    }

    std::vector<std::string> calls() { return std::exchange(world.phone.calls, {}); }
    std::vector<std::string> requests(Duration after = 1s) {
        world.loop.advance(after);
        return std::exchange(asked, {});
    }
    void report(PushReport::Kind kind, const std::string& data = "token") {
        world.phone.push->reported({kind, data, ""});
    }
    Callback<void(bool)> versionCheck() {
        return {world, [](bool) {}};
    }

    TestWorld world;
    HttpServer server{443};
    std::vector<std::string> asked;
    std::shared_ptr<CPushManager> push = std::make_shared<CPushManager>();
    std::shared_ptr<CLocalPushManager> notifications = std::make_shared<CLocalPushManager>();
};

TEST_F(PushTest, LetsTheVersionCheckWaitForTheToken) {
    push->Init(versionCheck());
    // A second Init neither registers again nor causes a second version check.
    push->Init(versionCheck());
    EXPECT_THAT(calls(), ElementsAre("start push sender"));
    EXPECT_THAT(requests(), IsEmpty());
    report(PushReport::registered);
    report(PushReport::registered, "another");
    // Five seconds reach past the time limit, which shows that it doesn't send the check once
    // more. The later token is ignored: the first one stays.
    EXPECT_THAT(requests(5s), ElementsAre("/version"));
    EXPECT_EQ(CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strPushDeviceToken, "token");
    EXPECT_TRUE(push->IsEnabled());
}

TEST_F(PushTest, NeverLetsTheVersionCheckWaitLong) {
    push->Init(versionCheck());
    EXPECT_THAT(requests(2900ms), IsEmpty());
    // The limit lies between 2.9 and 3.9 seconds after Init.
    EXPECT_THAT(requests(), ElementsAre("/version"));
    EXPECT_FALSE(push->IsEnabled());
    report(PushReport::registered);
    // The version check has gone without the token, so a late one needs a request of its own.
    EXPECT_THAT(requests(), ElementsAre("/authMobile.phptoken"));
    EXPECT_TRUE(push->IsEnabled());
}

TEST_F(PushTest, GoesOnWithoutATokenWhenThereIsNone) {
    push->Init(versionCheck());
    report(PushReport::failed);
    // A failure releases the version check, and the time limit that passes meanwhile adds no
    // second one.
    EXPECT_THAT(requests(5s), ElementsAre("/version"));
    EXPECT_FALSE(push->IsEnabled());
}

TEST_F(PushTest, GoesOnWithoutSupportAndTriesAgain) {
    world.phone.supported = false;
    push->Init();
    EXPECT_THAT(requests(), IsEmpty());
    // With nothing to wait for, the version check goes out at once. The Init before it had no
    // callback and asked for nothing.
    push->Init(versionCheck());
    EXPECT_THAT(requests(), ElementsAre("/version"));
    world.phone.supported = true;
    // The attempts without support must not count as a registration, or this one would be skipped.
    push->Init();
    EXPECT_THAT(calls(), ElementsAre("start push sender"));
}

TEST_F(PushTest, IsSwitchedOffAndOn) {
    push->Disable();
    // The server is told "NULL" in place of a token, even if there never was one.
    EXPECT_THAT(requests(), ElementsAre("/authMobile.phpNULL"));
    push->Enable();
    report(PushReport::registered);
    EXPECT_THAT(requests(), ElementsAre("/authMobile.phptoken"));
    push->Disable();
    EXPECT_FALSE(push->IsEnabled());
    push->Enable();
    EXPECT_TRUE(push->IsEnabled());
    EXPECT_THAT(requests(), ElementsAre("/authMobile.phpNULL"));
    EXPECT_THAT(calls(), ElementsAre("start push sender", "stop push"));
}

TEST_F(PushTest, ShowsWhatArrivesWhileTheGameIsInFront) {
    world.phone.authorisation = CLocalPushManager::AUTHORISED;
    // On Android the text is taken from the extras, and the outer alert has to be ignored.
    const std::string gift = R"({"alert": "ignored on Android", "extras": {"alert": "Gift"}})";
    push->Init();
    report(PushReport::received, gift);  // not registered yet
    report(PushReport::registered);
    report(PushReport::received, gift);  // not allowed yet
    notifications->RequestAuthorisation();
    // Throws away what registering and asking have recorded, so that only notifications are
    // compared.
    calls();
    report(PushReport::received, gift);
    report(PushReport::received, R"({"extras": {"title": "no text"}})");
    report(PushReport::received, R"({"extras": {"alert": "Gift", "title": "Marovell"}})");
    // The message without a text is left out and uses up no number. A missing title becomes "JOV".
    EXPECT_THAT(calls(), ElementsAre("notify 0 JOV Gift", "notify 1 Marovell Gift"));

    world.device.facts.maker = "iOS";
    // On iOS the outer alert counts, and the number goes on from the Android ones.
    report(PushReport::received, R"({"alert": "Gift"})");
    EXPECT_THAT(calls(), ElementsAre("notify 2 Gift2 "));
}

TEST_F(PushTest, AsksThePlayerWhetherItMayShowNotifications) {
    int settled = 0;
    const Callback<void()> callback(world, [&] { ++settled; });
    const auto decide = [&](const char* status) {
        // The status comes first, because the signal carries no value and its receiver has to look
        // it up.
        world.phone.authorisation = status;
        world.phone.notifications->authorisationChanged();
    };
    notifications->RequestAuthorisation(callback);
    EXPECT_THAT(calls(), ElementsAre("request authorisation"));
    // The callback waits for the player's decision; asking alone settles nothing.
    EXPECT_EQ(settled, 0);
    decide(CLocalPushManager::DENIED);
    EXPECT_EQ(settled, 1);
    EXPECT_THAT(calls(), IsEmpty());
    decide(CLocalPushManager::AUTHORISED);
    // The same status again is no change: the callback isn't called and notifications aren't
    // enabled a second time.
    decide(CLocalPushManager::AUTHORISED);
    EXPECT_EQ(settled, 2);
    EXPECT_THAT(calls(), ElementsAre("enable notifications"));

    notifications->SetPush(2);
    notifications->SetPush(CLocalPushManager::NOTI_LOCAL_DAILY_BONUS);
    // The old notification with that number is cancelled before the new one, so the bonus isn't
    // announced twice. SetPush(2) leaves no call at all.
    EXPECT_THAT(calls(), ElementsAre("cancel notification 1",
                                     "notify 1 JOV Daily Bonus not loaded locale text 3.5 available now"));
    notifications->Disable();
    notifications->SetPush(CLocalPushManager::NOTI_LOCAL_DAILY_BONUS);
    EXPECT_THAT(calls(), ElementsAre("disable notifications"));

    world.phone.authorisation = CLocalPushManager::DENIED;
    // The decision is already known, so the callback runs at once and the phone isn't asked.
    notifications->RequestAuthorisation(callback);
    EXPECT_EQ(settled, 3);
    EXPECT_THAT(calls(), IsEmpty());
}

TEST(PushAtStartUp, ComesBeforeTheVersionCheckOnPhones) {
    StartedGame game;
    ScriptedPhone& phone = game.device.phone;
    phone.supported = true;
    game.device.device.facts.maker = "Android";
    const auto decide = [&](const char* status) {
        phone.authorisation = status;
        phone.notifications->authorisationChanged();
    };
    game.start();
    // Ten seconds are well past the limit for the token: the wait for the player's decision isn't
    // cut short by it.
    EXPECT_EQ(game.seen(10s), "spinner");
    decide(CLocalPushManager::DENIED);
    // A refusal ends only the first wait; the token is still missing.
    EXPECT_EQ(game.seen(), "spinner");
    phone.push->reported({PushReport::registered, "token", ""});
    EXPECT_EQ(game.seen(), "guest-button");
    game.press("guest-button");
    EXPECT_EQ(game.seen(), "sign-out-button");
    // A change of mind during the game must not disturb the screen or start the sign-in over.
    decide(CLocalPushManager::AUTHORISED);
    EXPECT_EQ(game.seen(), "sign-out-button");

    // Without an answer the player is asked once: the next start doesn't wait for it.
    game.start();
    // The test reports no token in this run, so the spinner stays for a while and then goes by
    // itself.
    EXPECT_EQ(game.seen(2s), "spinner");
    EXPECT_EQ(game.seen(), "sign-out-button");
    game.start();
    EXPECT_EQ(game.seen(), "sign-out-button");
}

}  // namespace
}  // namespace marovell
