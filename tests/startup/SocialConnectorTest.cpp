/*
 * Checks the connector to the social network against a phone that notes what it is asked and
 * answers from a table. A test puts an answer under the path of a request, calls the connector and
 * reads the noted requests with calls(), which also gives the answers time to arrive. A path
 * without an entry makes the request fail, so several tests try the failure first and add the
 * entry afterwards. What the network reports of its own accord goes in through world.phone.social.
 * Settings in CGlobalInfo and facts remembered by the connector carry over from step to step, so
 * the order within a test matters.
 */
#include <gmock/gmock.h>

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "startup/social/CAttributionManager.h"
#include "startup/social/CFBAPI.h"
#include "startup/social/CFBAPIMobile.h"
#include "startup/social/CFacebookAppEventManager.h"
#include "support/Overheard.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class SocialConnector : public testing::Test {
protected:
    // The members are built before this body runs, so the world already exists when CFBAPI is
    // given its connector.
    SocialConnector() { CFBAPI::init(CFBAPIMobile::getInstance()); }

    // What the network was asked for until now.
    std::vector<std::string> calls() {
        // The phone's answers come through the loop and not within the asking call, so time has to
        // pass before a result can be checked.
        world.loop.advance(1s);
        // Reading empties the list, so a comparison sees just what was asked since the previous
        // reading.
        return std::exchange(world.phone.calls, {});
    }
    // Forgets the last answer and returns a callback that keeps the next one. Afterwards an empty
    // answer means that nobody has called back, which is something else than being told false.
    Callback<void(bool)> keepAnswer() {
        answer.reset();
        return {world, [this](bool told) { answer = told; }};
    }

    // Declared first, so that it is built before the other members and destroyed after them.
    TestWorld world;
    Overheard sent{{SFacadeMessage::DIALOG_WAITINGMOVIECONTROL, SFacadeMessage::MAIN_FRIENDLIST_REFRESH}};
    ICFBAPI& connector = CFBAPIMobile::getInstance();
    std::optional<bool> answer;
};

// Without an entry for "me" the callback is still called, with false, and no access token is
// shown. Both change once a profile has come.
TEST_F(SocialConnector, KnowsWhoHasSignedIn) {
    auto& mobile = CFBAPIMobile::getInstance();
    mobile.setMyInfo(keepAnswer());
    calls();
    EXPECT_EQ(answer, false);
    EXPECT_EQ(connector.gs_strAccessToken(), "");

    // The id is a JSON number above 2^53. Read as a double it would become 12345678901234568, so
    // the text expected below, which ends in 7, shows that no digit is lost.
    world.phone.answers["me"] = R"({"id": 12345678901234567, "name": "Fay Fox", "email": "fay@fox.example"})";
    mobile.setMyInfo(keepAnswer());
    calls();
    EXPECT_EQ(answer, true);
    EXPECT_EQ(connector.gs_oGetMyFBUserInfo().gs_strUID, "12345678901234567");
    EXPECT_EQ(connector.gs_oGetMyFBUserInfo().gs_strName, "Fay Fox");
    EXPECT_EQ(CGlobalInfo::getInstance().gs_strMyEmail(), "fay@fox.example");
    EXPECT_EQ(connector.gs_strAccessToken(), "social-token");
}

// A failed load isn't remembered and the next call asks again. After a success a further call
// sends nothing, until the session is cleared.
TEST_F(SocialConnector, LoadsTheFriendsWhoPlayOnceInASession) {
    std::vector<std::string> told;
    const auto load = [&] {
        connector.onSendFBFriend({world, [&](bool ok, const std::string& text) { told.push_back(ok ? "ok" : text); }});
        return calls();
    };
    EXPECT_THAT(load(), ElementsAre("GET me/friends offset=0&limit=5000"));
    EXPECT_THAT(told, ElementsAre("CFBAPI QueryResults Fail error"));

    world.phone.answers["me/friends"] = R"({"data": [{"id": "2", "name": "Ole Otter"}, {"id": "3", "name": "Cat"}]})";
    load();
    EXPECT_THAT(told, ElementsAre("CFBAPI QueryResults Fail error", "ok"));
    const auto friends = connector.getFriendListUseThisApp();
    ASSERT_EQ(friends.size(), 2u);
    EXPECT_EQ(friends[0].gs_strName, "Ole Otter");
    EXPECT_TRUE(friends[0].gs_bIsAppUser);
    EXPECT_THAT(load(), IsEmpty());

    // After both calls the loading begins again at offset 0. The list then has 2 friends and not
    // 4, so the old ones are gone.
    connector.setFriendsListClear();
    connector.clearFBAPI();
    EXPECT_THAT(load(), ElementsAre("GET me/friends offset=0&limit=5000"));
    EXPECT_EQ(connector.getFriendListUseThisApp().size(), 2u);
}

TEST_F(SocialConnector, TellsNothingOfASessionThatIsOver) {
    world.phone.answers["me/friends"] = R"({"data": [{"id": "2"}]})";
    connector.onSendFBFriend({world, [&](bool, const std::string&) { answer = true; }});
    // Has to come between the request and calls(): the answer is still on its way here, and it
    // must neither reach the callback nor fill the list.
    connector.clearFBAPI();
    calls();
    EXPECT_EQ(answer, std::nullopt);
    EXPECT_THAT(connector.getFriendListUseThisApp(), IsEmpty());
}

// The callback is called after a failure as well as after a success, but only the success counts
// as loaded and keeps the next call from asking.
TEST_F(SocialConnector, LoadsTheFriendsWhoCanBeInvitedOnceInASession) {
    std::vector<SFriendInfo> friends;
    connector.notAppFriendsReceived.add({world, [&](const std::vector<SFriendInfo>& come) { friends = come; }});
    int done = 0;
    const Callback<void()> count(world, [&] { ++done; });

    connector.onGetNotAppFriends(count);  // fails
    EXPECT_THAT(calls(), ElementsAre("GET me/invitable_friends limit=5000"));
    EXPECT_EQ(done, 1);
    // The stop has to follow a failure too, or the waiting display that was started would stay.
    EXPECT_THAT(sent.take(), ElementsAre("type_waitingmoviecontrol_start", "type_waitingmoviecontrol_stop"));
    world.phone.answers["me/invitable_friends"] =
        R"({"data": [{"id": "AV", "name": "Heron", "picture": {"data": {"url": "https://pictures.example/h.png"}}}]})";
    EXPECT_TRUE(connector.onGetNotAppFriends(count));
    calls();
    EXPECT_EQ(done, 2);
    EXPECT_EQ(sent.take().back(), "main_friendlist_refresh");
    // False means that nothing was asked for, because the list has been loaded.
    EXPECT_FALSE(connector.onGetNotAppFriends(count));
    EXPECT_THAT(calls(), IsEmpty());
    ASSERT_EQ(friends.size(), 1u);
    EXPECT_EQ(friends[0].m_oFBUserInfo->gs_strImgURL, "https://pictures.example/h.png");
    EXPECT_FALSE(friends[0].m_oFBUserInfo->gs_bIsAppUser);
}

// Walks through the ways to an answer: looking at the granted permissions, asking the player, and
// the report that follows. The mobile flag decides whether a check alone also asks the player.
TEST_F(SocialConnector, AsksForThePermissionToPost) {
    const auto report = [&](SocialReport news) { world.phone.social->reported(news); };
    // A request is noted as method, path and parameters, so one without parameters ends in a
    // blank.
    const std::string look = "GET me/permissions ", ask = "ask to publish publish_actions";

    // Elsewhere than on a phone there are two steps.
    connector.CheckPublishActionPermission(keepAnswer());
    EXPECT_THAT(calls(), ElementsAre(look));
    EXPECT_EQ(answer, false);
    connector.PublishActionPermissionCheckAndRequest(keepAnswer());
    EXPECT_THAT(calls(), ElementsAre(look, ask));
    // A login report doesn't settle the question. The callback waits on until a report about the
    // publish permissions comes.
    report(SocialReport::loggedIn);
    EXPECT_EQ(answer, std::nullopt);
    report(SocialReport::publishPermissionsFailed);
    EXPECT_EQ(answer, false);

    CGlobalInfo::getInstance().gs_bMobileDevice(true);
    connector.CheckPublishActionPermission(keepAnswer());
    EXPECT_THAT(calls(), ElementsAre(look, ask));
    report(SocialReport::publishPermissionsFailed);
    // On a phone a refusal after a mere check leaves the callback uncalled, unlike the false that
    // the two steps above lead to.
    EXPECT_EQ(answer, std::nullopt);
    connector.CheckPublishActionPermission(keepAnswer());
    // The look and the question have to be out before the report, since it is the report that
    // answers them.
    calls();
    report(SocialReport::publishPermissionsUpdated);
    EXPECT_EQ(answer, true);

    // Once it was seen it is remembered.
    world.phone.answers["me/permissions"] =
        R"({"data": [{"permission": "email", "status": "granted"},
                     {"permission": "publish_actions", "status": "granted"}]})";
    connector.CheckPublishActionPermission(keepAnswer());
    EXPECT_THAT(calls(), ElementsAre(look));
    // Clearing the session doesn't forget the permission. The answer below is there even before
    // the loop has run, and no request is sent.
    connector.clearFBAPI();
    connector.CheckPublishActionPermission(keepAnswer());
    EXPECT_EQ(answer, true);
    EXPECT_THAT(calls(), IsEmpty());

    auto& mobile = CFBAPIMobile::getInstance();
    EXPECT_TRUE(mobile.gs_bupdatePermiision());
    // Resetting this flag is what makes the next check look at the network again.
    mobile.gs_bupdatePermiision(false);
    connector.CheckPublishActionPermission(keepAnswer());
    EXPECT_THAT(calls(), ElementsAre(look));
}

// An empty recipient stands for the player's own feed. An empty caption is left out, whereas the
// message is sent even when it is empty.
TEST_F(SocialConnector, PostsToTheFeed) {
    connector.sendFeedMessage("", "", {{"picture", "https://p.example/a.png"}, {"caption", ""}});
    // Set between two posts that are both still waiting: the first goes out without the privacy
    // field, so the flag is read when the post is made and not when it is sent.
    CGlobalInfo::getInstance().gs_bCheatkey(true);
    connector.sendFeedMessage("7", "hello", {});
    EXPECT_THAT(calls(), ElementsAre("POST me/feed message=&picture=https://p.example/a.png",
                                     "POST 7/feed message=hello&privacy[value]=SELF"));
}

TEST_F(SocialConnector, SendsReadsAndDeletesRequests) {
    // Starts with a text that is no id, so that an empty id could be told from a callback that
    // never came. It hides the fixture's member of the same name.
    std::string sent = "nothing";
    const Callback<void(const std::string&)> keep(world, [&](const std::string& id) { sent = id; });
    world.phone.invitationId = "77";
    connector.sendAppRequestMultiUser("Invite", "Join me", {"2", "3"}, keep, R"({"type":1})");
    EXPECT_THAT(calls(), ElementsAre(R"(invite 2,3 Invite Join me {"type":1})"));
    EXPECT_EQ(sent, "77");

    // The three entries differ in how they name the sender. With "from" alone its id counts,
    // "sender_uid" alone gives an empty sender, and with both "sender_uid" wins, so the third
    // comes from 3 and not from 2.
    world.phone.answers["me/apprequests"] =
        R"({"data": [{"id": "77_1", "from": {"id": "2"}, "message": "m", "data": "{}", "created_time": "2026"},
                     {"id": "78_1", "sender_uid": "3"}, {"id": "79_1", "from": {"id": "2"}, "sender_uid": "3"}]})";
    std::vector<SAppRequest> requests;
    connector.getMyAppRequestList({world, [&](const auto& come) { requests = come.value(); }});
    calls();
    ASSERT_EQ(requests.size(), 3u);
    EXPECT_EQ(requests[0].strFromId, "2");
    EXPECT_EQ(requests[0].strData, "{}");
    EXPECT_EQ(requests[1].strFromId, "");
    EXPECT_EQ(requests[2].strFromId, "3");

    connector.deleteAppRequest("77_1");
    EXPECT_THAT(calls(), ElementsAre("DELETE 77_1 "));
}

// The mobile flag is set, yet the request goes through the dialog, and the caller gets the
// network's JSON unchanged.
TEST_F(SocialConnector, SendsASingleRequestByTheWebDialogEvenOnAPhone) {
    auto& mobile = CFBAPIMobile::getInstance();
    CGlobalInfo::getInstance().gs_bMobileDevice(true);
    world.phone.answers["/apprequests"] = R"({"request":"77"})";
    std::string result;
    mobile.sendAppRequest("Invite", "Join me", "2", {world, [&](const SocialAnswer& told) { result = told.json; }});
    EXPECT_THAT(
        calls(),
        ElementsAre("DIALOG /apprequests title=Invite&message=Join me&max_recipients=1&to=2&method=apprequests"));
    EXPECT_EQ(result, R"({"request":"77"})");

    Files& files = world.platform().files;
    // sendDialog() takes no recipient. It gets the 9 from this file, which therefore has to be
    // written before the call.
    files.write(files.programFolder / "settings.json", R"({"testRecipient": "9"})");
    mobile.sendDialog();
    EXPECT_THAT(calls(), ElementsAre(testing::EndsWith(" Good luck!&type=2&max_recipients=2&to=9&method=apprequests")));
}

TEST_F(SocialConnector, AsksForTheNextPageOfFriendsOnlyAfterAFullOne) {
    // One entry here and 4999 from the loop make exactly 5000, the limit of a request, which is
    // what counts as a full page.
    std::string page = R"({"id": "1"})";
    for (int i = 1; i < 5000; ++i) page += R"(,{"id": "1"})";
    world.phone.answers["me/friends"] = R"({"data": [)" + page + "]}";
    connector.onSendFBFriend(nullptr);
    calls();
    world.phone.answers["me/friends"] = R"({"data": [{"id": "2"}]})";
    // The next page isn't fetched until this call. Its single friend makes 5001 in all: the
    // repeated ids aren't merged, and a page that isn't full ends the loading.
    connector.onSendFBFriend(nullptr);
    EXPECT_THAT(calls(), ElementsAre("GET me/friends offset=5000&limit=5000"));
    EXPECT_EQ(connector.getFriendListUseThisApp().size(), 5001u);
    EXPECT_FALSE(CFBAPIMobile::getInstance().onGetAppFriends());
}

// The custom event leaves no trace, neither for a guest nor after the login, while the level, the
// purchase and the activation are logged.
TEST_F(SocialConnector, TellsTheNetworkWhatItsPlayersDo) {
    world.phone.supported = true;
    connector.onGameAppEventCustomEvent("GamePlay");  // by a guest
    CGlobalInfo::getInstance().gs_bFBLogin(true);
    connector.onGameAppEventCustomEvent("GamePlay");
    EXPECT_THAT(calls(), IsEmpty());

    connector.onAppEventAchievedLevel("7");
    // The amount is given in hundredths: 499 is logged as 4.990000 USD.
    connector.onAppEventCredits(499, "money", "p_chips");
    CFacebookAppEventManager::getInstance().onAppEventActivateApp();
    EXPECT_THAT(calls(), ElementsAre("log event fb_mobile_level_achieved fb_mobile_level_achieved=7 ",
                                     "log event fb_mobile_purchase fb_content_type=money&fb_content_id=p_chips"
                                     "&fb_currency=USD&fb_num_items=1 4.990000",
                                     "log event fb_mobile_activate_app fb_mobile_activate_app=activated "));
}

TEST_F(SocialConnector, TellsTheAttributionServiceOnPhonesAlone) {
    world.phone.supported = true;
    CGlobalInfo::getInstance().gs_strAttributionIosID("ios");
    auto& attribution = CAttributionManager::GetInstance();
    // Both makers go through the same calls with the same id set, and the list is read once after
    // the loop. A single link and a single track therefore show that Linux adds nothing, and that
    // an event without a name is dropped.
    for (const char* maker : {"Linux", "iOS"}) {
        world.device.facts.maker = maker;
        attribution.Create();
        attribution.LinkIdentity("12", "guest");
        attribution.SendEvent("", attribution.MakeEventRating("7"));
        attribution.SendEvent("Rating", attribution.MakeEventRating("7"));
    }
    EXPECT_THAT(calls(), ElementsAre("link identity myInternalUserID=12&UserFacebookID=guest",
                                     R"(track Rating {"value":"7","value_max":"100"})"));
}

}  // namespace
}  // namespace marovell
