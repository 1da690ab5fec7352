/*
 * Plays the options and support dialogs through a scripted game and checks what the player sees,
 * what is stored and what is sent. Scripts do the tapping; in between, the tests enter the
 * player's world to read its settings, sound, clipboard and debug log, or to report events from
 * outside. The support test runs its own server to see the posted form.
 */
#include <gmock/gmock.h>

#include "core/CGlobalInfo.h"
#include "core/GameSound.h"
#include "core/SFacadeMessage.h"
#include "dialogs/options/COptionView.h"
#include "dialogs/support/CSupportView.h"
#include "display/FullScreen.h"
#include "driver/Script.h"
#include "platform/network/HttpServer.h"
#include "support/Overheard.h"

namespace marovell {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

TEST(Options, SwitchSoundsAndChatAndTellOfPushOnlyWhenTheyCloseWithItChanged) {
    Script game;
    game.play("do sign-in \n tap settings \n tap copyId \n tap oSoundOffBtn \n tap oEmoticonOffBtn");
    const WorldScope scope(game.player().world());
    CGlobalInfo& global = CGlobalInfo::getInstance();
    Sound& sound = World::current().platform().sound;
    EXPECT_EQ(game.player().device().device.clipboard, std::to_string(game.player().uid()));
    EXPECT_FALSE(sound.effectsOn());
    EXPECT_FALSE(global.gs_bOptionEmoticonAndChat());
    game.play("tap oMusicOffBtn");
    // Switching off the effects left the music playing, as the two have separate switches.
    EXPECT_FALSE(sound.playing("bgm_lobby"));
    game.play("tap oMusicOnbtn");
    EXPECT_TRUE(sound.playing("bgm_lobby"));

    Overheard heard({SFacadeMessage::TYPE_EVENT_PUSHNOTIFICATION_CHANGE}, [](const Notification& sent) {
        // " late" would mark a notice sent after logging out, so the plain "on" below proves that
        // it went out before.
        return std::string(sent.body<bool>() ? "on" : "off") + (CGlobalInfo::getInstance().gs_bLogout() ? " late" : "");
    });
    // The stored value changes behind the open dialog, and the reopened one has to show the music
    // as off.
    global.setCookietoString(GameSound::EFFECTBGM, "yes");
    // On and off again cancel each other out, so closing sends no notice.
    game.play("tap oPushNotificationOnbtn \n tap oPushNotificationOffBtn \n tap optiondata/close");
    EXPECT_THAT(heard.take(), IsEmpty());
    game.play("tap settings \n tap oPushNotificationOnbtn \n expect musicOffImg \n tap logOut \n until guest-button");
    EXPECT_THAT(heard.take(), ElementsAre("on"));
}

TEST(Options, KeepThePushSwitchOfAPhoneOverARestart) {
    Script game;
    ScriptedPhone& phone = game.person().device().phone;
    phone.authorisation = "authorised";
    // A registration is reported every tenth of a second for two seconds, so one comes whenever
    // the app is ready for it. The scope is taken inside the loop, because the start comes first
    // and the report must land in the running player's world.
    const auto startAndRegister = [&] {
        game.play("start");
        for (int tenth = 0; tenth < 20; ++tenth) {
            game.play("wait 0.1s");
            const WorldScope scope(game.player().world());
            phone.push->reported({PushReport::registered, "token", ""});
        }
    };
    game.play("device Android with-services");
    startAndRegister();
    game.play("do sign-in \n tap settings \n tap oPushNotificationOffBtn \n tap optiondata/close");
    EXPECT_THAT(phone.calls, testing::Contains("stop push"));
    startAndRegister();
    game.play("tap settings \n tap oPushNotificationOnbtn \n tap optiondata/close");
    // The switch was left on, and after this restart it has to show that without another tap.
    startAndRegister();
    game.play("tap settings \n until oPushNotificationOnImg");
}

TEST(Options, HaveNoFourthRowOnIosAndTheFullScreenInABrowser) {
    Script game;
    game.play("do sign-in");
    const WorldScope scope(game.player().world());
    CGlobalInfo& global = CGlobalInfo::getInstance();
    // The flag is set before the settings open, as it decides which rows they show.
    global.gs_oMobileAppInfo().gs_bIosType = true;
    game.play("tap settings \n until free logOut \n expect no pushCaption \n tap optiondata/close");
    // Without the row nothing is stored, not even a "false".
    EXPECT_EQ(global.getCookietoString(COptionView::PUSHNOTIFICATION), "");

    // The iOS flag is still set, yet the fourth row returns as the full-screen switch.
    global.gs_bWeb(true);
    game.play("tap settings \n tap copyId \n tap oPushNotificationOnbtn \n expect oPushNotificationOnImg");
    game.play("expect pushCaption \"FULL SCREEN\" \n expect locked logOut \n tap optiondata/close");
    EXPECT_TRUE(FullScreen::current().on());
    EXPECT_EQ(game.player().device().device.clipboard, "");
    // The row's "on" meant the full screen, so the stored push choice must not become true.
    EXPECT_EQ(global.getCookietoString(COptionView::PUSHNOTIFICATION), "false");
    FullScreen::current().report(false);  // while nobody listens
    game.play("tap settings \n until oPushNotificationOnImg");
    // The open dialog follows reports from outside, and the last one turns the switch off.
    for (const bool on : {true, false}) FullScreen::current().report(on);
    game.play("until no oPushNotificationOnImg");
}

TEST(Support, WritesTheDateWithoutLeadingZeros) {
    // Hours and minutes are not padded: five past seven in the evening reads 19:5.
    EXPECT_EQ(CSupportView::dateLine(1'460'747'100s), "Friday, April 15 2016 19:5 - GMT");
    EXPECT_EQ(CSupportView::dateLine(1'483'261'500s), "Sunday, January 1 2017 9:5 - GMT");
}

TEST(Support, PostsTheFormAndTellsEachKindOfReply) {
    Script game;
    game.play("do sign-in \n tap help \n tap email \n type \" \" \n tap description \n type \"a&b\"");
    game.play("tap JOV_Popup_Support_Btn_Other");
    const WorldScope scope(game.player().world());
    CGlobalInfo& global = CGlobalInfo::getInstance();
    constexpr std::uint16_t port = 4711;
    HttpServer server(port);
    // The form goes to this host and port, with the path "/version" replaced by the support path.
    global.gs_strVersionCheckURL("https://support.example:4711/version");
    HttpRequest posted;
    HttpAnswer next;
    server.onRequest = {global, [&](const HttpRequest& request, const HttpReply& reply) {
                            posted = request;
                            reply(next);
                        }};

    // No value means that no alert opens, as for an empty or unreadable body. A message without a
    // code counts as a failure in its own words, and status 500 outweighs the body's code of 0.
    const struct {
        HttpAnswer reply;
        std::optional<std::string> alert;
    } failures[] = {{{200, ""}, std::nullopt},
                    {{200, "<html>"}, std::nullopt},
                    {{200, R"({"errorMsg": "No code"})"}, "No code"},
                    {{500, R"({"errorCode": 0})"}, "IOError"}};
    for (const auto& [reply, alert] : failures) {
        next = reply;
        game.play("tap submit \n wait 1s");
        EXPECT_EQ(game.player().read("otxtType1"), alert) << reply.body;
        // An open alert has to go before the next round can tap submit.
        game.play("if alert-ok tap alert-ok");
    }
    // A code sent as text counts as success too.
    next = {200, R"({"errorCode": "0"})"};
    game.play("tap submit \n expect otxtType1 has \"submitted\" \n expect no submit");

    const std::string& token = global.gs_oMobileAppInfo().gs_strhurnAccessToken;
    EXPECT_EQ(posted.url, "/jov/zenDesk/sendSupport.php");
    EXPECT_THAT(posted.form,
                testing::IsSupersetOf(
                    Fields{{"email", " "}, {"context", "a&b"}, {"category", "other"}, {"hurnAccessToken", token}}));
    // The token must reach the server but stay out of the debug log.
    EXPECT_THAT(global.gs_strDebugLog(), testing::Not(testing::HasSubstr(token)));
}

}  // namespace
}  // namespace marovell
