/*
 * Runs the game with the social network in its desktop form, whose dialogs are nodes that a test
 * can press and whose people live in the practice service. The fixture starts the game, signs
 * people in and out and waits for answers by letting the game's time pass with seen(). As the
 * service outlives a sign-out, one player can send something and the next can find it. Restarting
 * gives a new network object, so whatever is still known afterwards comes from the device or the
 * service.
 */
#include <gmock/gmock.h>

#include "core/WebAnswer.h"
#include "startup/StartedGame.h"
#include "startup/social/CFBAPI.h"
#include "startup/social/CFBAPIMobile.h"
#include "startup/social/WebSocialNetwork.h"

namespace marovell {
namespace {

using testing::ElementsAre;
using testing::SizeIs;

// These ids are also the names of the buttons by which the sign-in dialog offers the two people.
const char *const fay = "100000000000001", *const ole = "100000000000002";

// The game on a desktop, with the people of the practice service's social network.
class WebSocialNetworkTest : public testing::Test {
protected:
    WebSocialNetworkTest() { start(); }

    std::string start() {
        // Has to be replaced before the game starts, so that the new run works with the new object
        // and none of the state of the old one.
        game.device.phone.social = std::make_unique<WebSocialNetwork>();
        game.start();
        return game.seen();
    }
    // Needs the sign-in button on the screen, so whoever is signed in has to be signed out first.
    std::string signIn(const std::string& person) {
        game.press("sign-in-button");
        EXPECT_EQ(game.seen(), "spinner");
        game.press(person);
        return game.seen();
    }
    void signOut() {
        game.press("sign-out-button");
        EXPECT_EQ(game.seen(), "guest-button");
        game.device.phone.social->logOut();
        // The connector loads its lists once in a session. Without this the next player would be
        // given the friends of the last one.
        CFBAPI::getInstance()->clearFBAPI();
    }
    // The callback writes to a local variable, so the answer has to arrive while seen() lets time
    // pass, before the function returns.
    std::vector<SAppRequest> inbox() {
        std::vector<SAppRequest> requests;
        CFBAPI::getInstance()->getMyAppRequestList(
            {World::current().untilItsEnd(), [&](const auto& come) { requests = come.value(); }});
        game.seen();
        return requests;
    }
    // What the connector tells after the player has pressed a button of the network's dialog.
    bool mayPost(const char* button) {
        // Pass nullptr when no dialog should appear, as pressing needs a visible button. If no
        // answer comes at all, value() throws and the test fails.
        std::optional<bool> answer;
        CFBAPI::getInstance()->PublishActionPermissionCheckAndRequest(
            {World::current().untilItsEnd(), [&](bool granted) { answer = granted; }});
        game.seen();
        if (button) game.press(button);
        game.seen();
        return answer.value();
    }

    StartedGame game;
};

TEST_F(WebSocialNetworkTest, KnowsThePlayerOverRestartsUntilTheSessionEnds) {
    game.press("sign-in-button");
    game.seen();
    game.press("Cancel");
    EXPECT_EQ(game.seen(), "guest-button");

    EXPECT_EQ(signIn(fay), "sign-out-button");
    EXPECT_EQ(CFBAPI::getInstance()->gs_oGetMyFBUserInfo().gs_strName, "Fay Fox");
    EXPECT_EQ(start(), "sign-out-button");
    EXPECT_EQ(CFBAPI::getInstance()->gs_oGetMyFBUserInfo().gs_strName, "Fay Fox");

    // Ends the session at the service while the device keeps what it has stored. The next start
    // must notice that this is no longer accepted and return to the buttons.
    game.practice.store().run("delete from token where purpose = 'social'");
    EXPECT_EQ(start(), "guest-button");
    EXPECT_EQ(signIn(fay), "sign-out-button");
}

TEST_F(WebSocialNetworkTest, BringsFriendsTogether) {
    signIn(fay);
    ICFBAPI* connector = CFBAPI::getInstance();
    std::vector<SFriendInfo> others;
    connector->notAppFriendsReceived.add(
        {World::current().untilItsEnd(), [&](const std::vector<SFriendInfo>& come) { others = come; }});
    connector->onSendFBFriend(nullptr);
    connector->onGetNotAppFriends(nullptr);
    game.seen();
    EXPECT_THAT(connector->getFriendListUseThisApp(), SizeIs(23));
    EXPECT_THAT(others, SizeIs(240));

    std::string request = "nothing";
    // Cancelling has to report an empty id, which differs from "nothing", so the callback is known
    // to have come. After that, a filled id can come only from sending.
    for (const char* button : {"Cancel", "Send"}) {
        connector->sendAppRequestMultiUser(
            "Send Gift", "Fay sent you 3K", {ole, others[0].m_oFBUserInfo->gs_strUID},
            {World::current().untilItsEnd(), [&](const std::string& id) { request = id; }}, R"({"type":2})");
        game.press(button);
        game.seen();
        EXPECT_EQ(request.empty(), button == std::string("Cancel"));
    }
    EXPECT_THAT(inbox(), SizeIs(0));

    signOut();
    signIn(ole);
    const auto requests = inbox();
    // One request, although the dialog was opened twice: the cancelled one has left nothing
    // behind.
    ASSERT_THAT(requests, SizeIs(1));
    EXPECT_EQ(requests[0].strFromId, fay);
    EXPECT_EQ(requests[0].strData, R"({"type":2})");
    // The prefix leaves the minutes from 00 to 09 open, because the exact time depends on how long
    // the steps before have waited.
    EXPECT_TRUE(requests[0].strCreatedTime.starts_with("2026-01-01T00:0")) << requests[0].strCreatedTime;
    CFBAPI::getInstance()->deleteAppRequest(requests[0].id);
    EXPECT_THAT(inbox(), SizeIs(0));
}

TEST_F(WebSocialNetworkTest, CarriesTheTestGiftToWhomTheSettingsName) {
    signIn(fay);
    // No recipient is given here. It comes from the settings, and the gift has to turn up in the
    // inbox of the second player.
    CFBAPIMobile::getInstance().sendDialog();
    game.press("Send");
    game.seen();
    signOut();
    signIn(ole);
    const auto requests = inbox();
    ASSERT_THAT(requests, SizeIs(1));
    EXPECT_THAT(requests[0].strMessage, testing::StartsWith("I sent a gift of "));
}

TEST_F(WebSocialNetworkTest, TellsFriendsInPages) {
    signIn(fay);
    // Asks the network directly and not through the connector, so that the page can be as small as
    // 3.
    const auto page = [&](const char* offset) {
        std::vector<std::string> names;
        const auto read = [&](const SocialAnswer& answer) {
            for (const WebAnswer& person : WebAnswer(answer.json).list("data")) names.push_back(person.text("name"));
        };
        game.device.phone.social->send({"GET", "me/friends", {{"offset", offset}, {"limit", "3"}}},
                                       {World::current().untilItsEnd(), read});
        game.seen();
        return names;
    };
    EXPECT_THAT(page("0"), ElementsAre("Ole Otter", "Cleo Cat", "Tico Toucan"));
    // Offsets count from 0, so 22 is the last of the 23 friends. An offset beyond the end gives an
    // empty list and no failure.
    EXPECT_THAT(page("22"), ElementsAre("Ned Toucan"));
    EXPECT_THAT(page("5000"), SizeIs(0));
}

TEST_F(WebSocialNetworkTest, HasPicturesThatTheDeviceKeepsForTheNextRun) {
    game.service.files.programFolder = packFolder();
    signIn(fay);
    SFBUserInfo invitable;
    // Copies the first person, because the picture is asked for again after the restart, when the
    // friends haven't been loaded anew.
    const auto keep = [&](const std::vector<SFriendInfo>& come) { invitable = *come.at(0).m_oFBUserInfo; };
    CFBAPI::getInstance()->notAppFriendsReceived.add({World::current().untilItsEnd(), keep});
    CFBAPI::getInstance()->onGetNotAppFriends(nullptr);
    game.seen();
    // Asks for three pictures of different kinds and counts those that have come. A holder is
    // handed out at once and gets a child when its picture is there, hence the wait before
    // counting.
    const auto picturesShown = [&] {
        ICFBAPI& connector = *CFBAPI::getInstance();
        const ICFBAPI::Picture holders[] = {
            connector.getFaceBookPicSquare(nullptr, ole, 74, 74),
            connector.getFaceBookInvitePicSquare(invitable, invitable.gs_strUID, 74, 74, invitable.gs_strImgURL),
            connector.getPicSquareByAccountSite(nullptr, "", 2, 74, 74, 1000),
        };
        game.seen();
        return std::ranges::count_if(holders, [](const auto& holder) { return !holder->children().empty(); });
    };
    EXPECT_EQ(picturesShown(), 3);
    game.practice.play("lost");
    start();
    EXPECT_EQ(picturesShown(), 3);
}

// A refusal holds for the rest of the run, a new start allows the question again, and a granted
// permission is used without another dialog.
TEST_F(WebSocialNetworkTest, PostsWithThePlayersPermission) {
    signIn(fay);
    const auto feed = [&] {
        std::string stories;
        game.device.phone.social->send(
            {"GET", "me/feed", {}},
            {World::current().untilItsEnd(), [&](const SocialAnswer& answer) { stories = answer.json; }});
        game.seen();
        return stories;
    };
    EXPECT_FALSE(mayPost("Not now"));
    CFBAPI::getInstance()->sendFeedMessage("", "", {{"name", "Fay has won"}});
    // The post made without permission must leave no trace in the feed.
    EXPECT_EQ(feed(), R"({"data":[]})");

    EXPECT_FALSE(mayPost(nullptr)) << "he isn't asked twice";

    // Without this restart the dialog wouldn't appear again, and there would be no "Allow" to
    // press.
    start();
    EXPECT_TRUE(mayPost("Allow"));
    EXPECT_TRUE(mayPost(nullptr));
    CFBAPI::getInstance()->sendFeedMessage("", "", {{"name", "Fay has won"}});
    EXPECT_EQ(feed(), R"({"data":[{"message":"","name":"Fay has won"}]})");
}

}  // namespace
}  // namespace marovell
