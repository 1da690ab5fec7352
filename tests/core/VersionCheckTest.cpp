/*
 * Runs the start-up version check and the log reports against HTTP servers inside a simulated
 * world. A fixture answers with whatever reply is prepared and records the requests, and the
 * callbacks write "yes" or "no" into one string. Nothing arrives until the world's loop is
 * advanced. A separate test plays scripted scenes from a practice service and follows the branches
 * taken after the check.
 */
#include "core/VersionCheck.h"

#include <gtest/gtest.h>

#include "core/CGlobalInfo.h"
#include "core/CLogReportManager.h"
#include "core/CSendErrorMessage.h"
#include "platform/network/HttpServer.h"
#include "service/PracticeService.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

struct VersionCheckTest : testing::Test {
    TestWorld world;
    Owner owner;
    CGlobalInfo& global = CGlobalInfo::getInstance();
    SAppInfo& app = global.gs_oMobileAppInfo();
    // The test addresses are https without a port, so the server has to sit on 443.
    HttpServer server{443};
    std::vector<HttpRequest> requests;
    HttpAnswer answer;
    std::string results;

    VersionCheckTest() {
        global.gs_strVersionCheckURL("https://web.example/tessaro/mobile/checkVersion.php");
        const auto respond = [this](const HttpRequest& request, const HttpReply& reply) {
            requests.push_back(request);
            // The reply is read when the request arrives, so a test must set it before it advances
            // the loop.
            reply(answer);
        };
        server.onRequest = {owner, respond};
    }

    void check() {
        global.GetAppVersionCheck({owner, [this](bool success) { results += success ? "yes " : "no "; }});
    }
    std::string resultOf(std::string body) {
        answer = {.status = 200, .body = std::move(body)};
        // Earlier results are dropped, so the returned text belongs to this question alone.
        results.clear();
        check();
        world.loop.advance(1s);
        return results;
    }
};

TEST_F(VersionCheckTest, LearnsWhereEverythingIs) {
    app.gs_strAppVersion = "1.2.3";
    app.gs_strOS = "Linux";
    app.gs_strDeviceVersion = "6";
    app.gs_strUDID = "device";
    app.gs_iStoreType = 2;
    // The answer mixes types on purpose: "4" is read as a number, 1.5 as the text "1.5". The
    // negative remaining time becomes 0 and the null scope an empty text.
    EXPECT_EQ(resultOf(R"({"errorCode": 0, "serviceZone": "DEV", "serviceStatus": 1, "maintenanceRemainingTime": -3,
        "versionInfo": {"deviceString": "phone", "deviceOSType": "4", "minAppVersion": 1.5, "currAppVersion": "2.0.0",
                        "minAppVersionNum": "1002003", "currAppVersionNum": 2000000},
        "baseUrl": "https://web.example/", "serverIp": "gls.example", "serverPort": 9000, "fbScope": null})"),
              "yes ");

    const HttpRequest& request = requests.at(0);
    EXPECT_EQ(request.method, "POST");
    EXPECT_EQ(request.url, "/tessaro/mobile/checkVersion.php");
    // The date is the world's start in milliseconds, as the request is made before the clock
    // moves.
    EXPECT_EQ(request.form, (Fields{{"appVersion", "1.2.3"},
                                    {"deviceOS", "Linux"},
                                    {"deviceVersion", "6"},
                                    {"marketType", "2"},
                                    {"udid", "device"},
                                    {"date", std::to_string(world.loop.startDate / 1ms)}}));

    // This follows from the service zone "DEV" in the answer.
    EXPECT_TRUE(global.gs_bDevPage());
    EXPECT_EQ(app.gs_iServiceStatus, 1);
    EXPECT_EQ(app.gs_iMaintenanceRemainingTime(), 0);
    EXPECT_EQ(app.gs_iDeviceType, 4);
    EXPECT_EQ(app.gs_strMinAppVersion, "1.5");
    EXPECT_EQ(app.gs_nMinAppVersionNum, 1002003);
    EXPECT_EQ(app.gs_strGLSServerIP, "gls.example");
    EXPECT_EQ(app.gs_iGLSServerPort, 9000);
    EXPECT_EQ(app.gs_strFBPermision, "");
}

TEST_F(VersionCheckTest, FailsOnAnyOtherAnswer) {
    // Success needs both a readable error code and a versionInfo object. The last three bodies
    // each lack one of them, and the others are empty, not JSON or have no usable fields.
    for (const char* body : {"", "<html>", "[]", "null", "{}", "7", R"({"errorCode": 0})",
                             R"({"versionInfo": {"a": 1}})", R"({"errorCode": 0, "versionInfo": null})"}) {
        EXPECT_EQ(resultOf(body), "no ") << body;
        // The code stays 0 for an unreadable answer, which lets callers tell it from a refusal
        // that brings its own code and message.
        EXPECT_EQ(app.gs_iErrorCode, 0);
    }
    EXPECT_EQ(resultOf(R"({"errorCode": "105", "errorMsg": "Come back tomorrow."})"), "no ");
    EXPECT_EQ(app.gs_iErrorCode, 105);
    EXPECT_EQ(app.gs_strErrorMsg, "Come back tomorrow.");

    // Without a server the request itself fails, and the callback still has to come.
    server.dispose();
    EXPECT_EQ(resultOf("{}"), "no ");
}

TEST_F(VersionCheckTest, AnswersTheLatestQuestionOnly) {
    answer = {.status = 200, .body = R"({"errorCode": 0, "versionInfo": {}})"};
    // Both questions are asked before the loop runs. The second replaces the first, whose callback
    // stays silent, so there is one "yes".
    check();
    check();
    world.loop.advance(1s);
    EXPECT_EQ(results, "yes ");
}

TEST(VersionCheckOnlineTest, LeadsToPlayUpdateMaintenanceOrError) {
    TestWorld ground;
    PracticeService service({.webPort = 443});
    TestWorld player(ground.ground);
    // The player has a world of its own on the same ground as the service. It is made current
    // before the settings are fetched, so they are the player's.
    const WorldScope scope(player);
    CGlobalInfo& global = CGlobalInfo::getInstance();
    SAppInfo& app = global.gs_oMobileAppInfo();
    global.gs_strVersionCheckURL("https://web.example/tessaro/mobile/checkVersion.php");
    app.gs_strAppVersion = "1.2.0";

    // The road that the sign-in page takes.
    const auto road = [&](bool success) -> std::string {
        // Maintenance comes first, since it decides the road whether or not the check succeeded.
        if (app.gs_iServiceStatus == 1) return "maintenance";
        if (!success) return app.gs_iErrorCode == 0 ? "error" : app.gs_strErrorMsg;
        return app.gs_nMinAppVersionNum > app.gs_nAppVersion() ? "update" : "sign in";
    };
    const std::pair<const char*, const char*> scenes[] = {
        {"normal", "sign in"},
        {"update", "update"},
        {"message", "The tables are being polished. Please come back tonight."},
        {"slow", "sign in"},
        {"error", "error"},
        {"malformed", "error"},
        {"lost", "error"},
        {"maintenance", "maintenance"},
    };
    // The scenes share one set of settings, so a check must not inherit the last one's outcome:
    // "error" after "message" expects a code of 0 again. "maintenance" stands last, and its status
    // reaches no other scene.
    for (const auto& [scene, expected] : scenes) {
        service.play(scene);
        std::string taken;
        global.GetAppVersionCheck({player, [&](bool success) { taken = road(success); }});
        // Waiting for the callback instead of a fixed time also covers the slow scene.
        EXPECT_TRUE(player.loop.advanceUntil([&] { return !taken.empty(); }));
        EXPECT_EQ(taken, expected) << scene;
    }
    EXPECT_EQ(app.gs_strBaseURL, "https://web.example/tessaro/mobile/");
    EXPECT_EQ(app.gs_strGLSServerIP, "web.example");
}

TEST_F(VersionCheckTest, SendsReports) {
    answer = {.status = 200};
    app.gs_strUID("12");
    global.gs_strHurnUID("34");
    global.gs_strLogBaseURL("https://web.example/log/");
    auto& reports = CLogReportManager::getInstance();
    // Neither this report nor the message after it is sent, because the address for them is set
    // further down. That is why two requests are expected, not four.
    reports.SendExceptionLogReport("lost a card");
    CSendErrorMessage::Send("nobody listens");
    reports.SendLogReport("login", 5);
    global.gs_strTempLogURL("https://test.example");
    CSendErrorMessage::Send("a b&c");
    world.loop.advance(1s);

    ASSERT_EQ(requests.size(), 2u);
    EXPECT_EQ(requests[0].url, "/log/clientlog.php");
    EXPECT_EQ(requests[0].form,
              (Fields{{"uid", "12"}, {"fbid", ""}, {"loc", "login"}, {"result", "5"}, {"oat", "34"}}));
    EXPECT_EQ(requests[1].url, "/addTempLog");
    // The space and the ampersand arrive as typed, so they were encoded on the way and did not
    // split the field.
    EXPECT_EQ(requests[1].form, (Fields{{"msg", "a b&c"}}));
}

}  // namespace
}  // namespace marovell
