/*
 * Covers what the game works out from plain text at its start: server addresses from the host's
 * name, the link it was opened with, the addresses of web pages, log texts without tokens, and
 * notices of the server in the player's language and time. Most cases are a row of input and
 * expected text. The link test is different, since each of its launches builds on the ones before.
 */
#include <gtest/gtest.h>

#include "core/CApplicationFacade.h"
#include "startup/StartedGame.h"
#include "startup/WebPages.h"
#include "startup/login/ServerMessage.h"

namespace marovell {
namespace {

TEST(StartUp, FindsTheServersByTheNameOfThePlatformHost) {
    struct Case {
        std::string platformHost, versionCheck;
        bool cheats;
    };
    for (const Case& test : {Case{"play.example", "https://elb-play.example/tessaro/mobile/checkVersion.php", false},
                             Case{"test.example", "https://test.example/tessaro/mobile/checkVersion.php", true}}) {
        TestWorld world;
        // Nothing is called on this object. Building it from the settings is what fills the
        // addresses and the flag read below. A host equal to testHost is used as it is and turns
        // the cheats on, any other gets "elb-" in front.
        const JOV document(Settings({{"platformHost", test.platformHost}, {"testHost", "test.example"}}),
                           PlainShell::factory());
        const CGlobalInfo& global = CGlobalInfo::getInstance();
        EXPECT_EQ(global.gs_strVersionCheckURL(), test.versionCheck);
        EXPECT_EQ(global.gs_bCheatkey(), test.cheats);
    }
}

TEST(StartUp, RemembersTheLinkThatOpenedTheGame) {
    StartedGame game;
    // Launches the game with these arguments and returns the query that is remembered afterwards.
    const auto queryAfter = [&](const std::vector<std::string>& arguments) {
        game.device.device.launched(arguments);
        return CGlobalInfo::getInstance().gs_strFeedAndPostQuery();
    };
    EXPECT_EQ(queryAfter({"fb123"}), "");
    EXPECT_EQ(queryAfter({}), "NULL");
    EXPECT_EQ(queryAfter({"fb123"}), "NULL");
    // The first argument is taken and the second ignored. The launches with "fb123" or
    // "fanpageEvent-fb" don't replace what was there.
    EXPECT_EQ(queryAfter({"abc", "more"}), "abc");
    EXPECT_EQ(queryAfter({"fanpageEvent-fb"}), "abc");
    EXPECT_EQ(queryAfter({}), "NULL");
    // The launch without arguments showed "NULL" but didn't forget the link, so "abc" returns
    // here.
    EXPECT_EQ(queryAfter({"fb123"}), "abc");
}

TEST(WebPages, AreReachedByHttpsAlone) {
    TestWorld world;
    SAppInfo& app = CGlobalInfo::getInstance().gs_oMobileAppInfo();
    // The path contains "https" too, so looking for that word anywhere in the address would take
    // the first two for encrypted ones. The scheme is also recognised in capitals.
    for (const char* base : {"http://web.example/https/", "HTTP://web.example/https/", "https://web.example/https/"}) {
        app.gs_strBaseURL = base;
        EXPECT_EQ(WebPages::address("page.php"), "https://web.example/https/page.php");
    }
}

TEST(WebPages, ShowNoTokenInTheLog) {
    const std::string shown =
        WebPages::withoutSecrets(R"({"uid": "7", "pHurnAccessToken": "abc", "webAccessKey": 123})");
    // The text is parsed and written again, hence the sorted keys and the missing blanks. A token
    // that is a number is hidden as well.
    EXPECT_EQ(shown, R"({"pHurnAccessToken":"***","uid":"7","webAccessKey":"***"})");
    EXPECT_EQ(WebPages::withoutSecrets(R"({"pHurnAccessToken": "abc)").find("abc"), std::string::npos);
    // A million open brackets could exhaust the stack of a parser that calls itself for every
    // level, so this has to be turned down and not followed.
    const std::string nested = R"({"uid": )" + std::string(1'000'000, '[') + std::string(1'000'000, ']') + "}";
    EXPECT_TRUE(WebPages::withoutSecrets(nested).starts_with("not readable"));
}

TEST(ServerMessage, IsInThePlayersLanguageAndTime) {
    TestWorld world;
    world.loop.zone = std::chrono::hours(9);
    // With the zone of nine hours both ends fall on the new year's first day: 23:00 becomes 08:00
    // of the next day, and 01:00 becomes 10:00.
    const std::string period = "{2017-12-31 23:00:00}{2018-01-01 01:00:00}";
    struct Case {
        std::string message, language, text;
    };
    // A plain text is shown as it is. In an object "de_DE" finds "de", other languages fall back
    // to "default", and a default that isn't text gives nothing. Whatever follows a complete
    // period is dropped, and so is a period without closing braces.
    const Case cases[] = {
        {"Back soon.", "en", "Back soon."},
        {"", "en", ""},
        {R"({"de": "Bald.", "default": "Soon."})", "de_DE", "Bald."},
        {R"({"de": "Bald.", "default": "Soon."})", "fr", "Soon."},
        {R"({"de": "Bald."})", "fr", ""},
        {R"({"de": "", "default": 7})", "de", ""},
        {"Closed." + period, "en", "Closed.\n2018-01-01 08:00\n~\n2018-01-01 10:00"},
        {"Closed." + period + "{and more", "en", "Closed.\n2018-01-01 08:00\n~\n2018-01-01 10:00"},
        {"Closed.{2017-12-31{2018-01-01 01:00:00", "en", "Closed."},
    };
    for (const Case& test : cases) {
        EXPECT_EQ(ServerMessage::textOf(test.message, test.language), test.text) << test.message;
    }
    // The result isn't compared. It matters only that numbers too large or out of range don't
    // break the call.
    ServerMessage::textOf("Closed.{x--99999999999999 :-1:99999999999999{9999-99-99 99:99:99", "en");  // no harm
}

}  // namespace
}  // namespace marovell
