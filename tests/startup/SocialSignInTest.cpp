/*
 * Plays the sign-in with the social network on a started game, from the button to the account that
 * the player ends up with. A test presses a button, hands in the report that the network would
 * send, and compares the visible nodes and the uid afterwards. The phone keeps its profile, token
 * and login state when the game is started again, and so does the device's store, which is how a
 * returning player is tried. What the game remembers of an account is seen in facebookKeys and
 * guestKeys.
 */
#include <gtest/gtest.h>

#include "core/CApplicationFacade.h"
#include "platform/phone/ScriptedPhone.h"
#include "startup/StartedGame.h"
#include "startup/login/AccountKeys.h"

namespace marovell {
namespace {

// Each test begins with the player "fox" at the phone and the game started, but with nobody signed
// in.
class SocialSignInTest : public testing::Test {
protected:
    SocialSignInTest() {
        phone.supported = true;
        be("fox");
        // StartedGame has already started once while it was built, before the phone was prepared.
        // This second start is the one that finds the network supported.
        game.start();
        game.seen();
    }

    // From now on the phone belongs to this player of the social network.
    void be(const std::string& id) {
        // Profile and token have to change together, because both must speak of the same player.
        // The token comes from the practice service, which can thus tell whose it is.
        phone.answers["me"] = R"({"id": ")" + id + R"(", "name": "Somebody", "email": "me@example.org"})";
        phone.accessToken = game.practice.socialSessions().give(id);
    }
    void report(SocialReport report) { phone.social->reported(report); }

    // The player says yes in the network's own dialog.
    std::string agree() {
        // Set before the report, so that the phone already counts as logged in while the game
        // handles it. It stays set over later starts.
        phone.loggedIn = true;
        report(SocialReport::loggedIn);
        return game.seen();
    }
    // This is the uid of the account in the game, not the player's id in the social network.
    std::string uid() const { return CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strUID(); }
    std::string lastCall() const { return phone.calls.empty() ? "" : phone.calls.back(); }

    StartedGame game;
    // Bound to the device inside game, so it has to be declared after it. It stays valid over
    // game.start(), which renews the world but not the device.
    ScriptedPhone& phone = game.device.phone;
};

TEST_F(SocialSignInTest, JoinsOnceAndIsRecognisedLater) {
    game.press("sign-in-button");
    EXPECT_EQ(game.seen(), "spinner");
    EXPECT_EQ(lastCall(), "log in public_profile,user_friends,email");
    EXPECT_EQ(agree(), "sign-out-button");
    EXPECT_TRUE(facebookKeys.areAllSet());
    const std::string fox = uid();

    // No button is pressed after this start: the game goes by what it has kept, asks for the read
    // permissions and signs in when these are reported.
    game.start();
    game.seen();
    EXPECT_EQ(lastCall(), "ask to read user_friends,email");
    report(SocialReport::readPermissionsUpdated);
    EXPECT_EQ(game.seen(), "sign-out-button");
    EXPECT_EQ(uid(), fox);
}

TEST_F(SocialSignInTest, OnlyAPhoneGoesByTheKeysThatItHasKept) {
    game.press("sign-in-button");
    agree();
    for (const bool isPhone : {true, false}) {
        CGlobalInfo& global = CGlobalInfo::getInstance();
        // Read anew in each round, since the round that isn't on a phone is expected to end with
        // another token.
        const std::string token = global.getCookietoString(facebookKeys.token);
        global.gs_bMobileDevice(isPhone);
        CApplicationFacade::getInstance().gs_oParentLayer()->FacebookLogOut(false);
        report(SocialReport::readPermissionsUpdated);
        EXPECT_EQ(game.seen(), "sign-out-button");
        EXPECT_EQ(global.getCookietoString(facebookKeys.token) == token, isPhone);
    }
}

// Each round presses the sign-in button again, which works only if the refusal before has brought
// the buttons back.
TEST_F(SocialSignInTest, EveryRefusalLeadsBackToTheButtons) {
    for (const SocialReport refusal : {SocialReport::loginCancelled, SocialReport::loginFailed,
                                       SocialReport::readPermissionsFailed, SocialReport::publishPermissionsFailed}) {
        game.press("sign-in-button");
        report(refusal);
        EXPECT_EQ(game.seen(), "guest-button") << int(refusal);
    }
    phone.answers.clear();  // and so does a profile that doesn't come
    game.press("sign-in-button");
    EXPECT_EQ(agree(), "guest-button");
    // Without support no report is needed: pressing the button leads back by itself.
    phone.supported = false;
    game.press("sign-in-button");
    EXPECT_EQ(game.seen(), "guest-button");
}

TEST_F(SocialSignInTest, AnotherPlayerOfTheNetworkGetsAnotherAccount) {
    game.press("sign-in-button");
    agree();
    const std::string fox = uid();
    // The keys of the first player are still kept on the device when the other one appears. They
    // must not win: the uid changes, and the kept social id becomes "otter".
    be("otter");
    game.start();
    game.seen();
    report(SocialReport::readPermissionsUpdated);
    EXPECT_EQ(game.seen(), "sign-out-button");
    EXPECT_NE(uid(), fox);
    EXPECT_EQ(CGlobalInfo::getInstance().getCookietoString(facebookKeys.socialId), "otter");
}

TEST_F(SocialSignInTest, AGuestGoesOnWithHisAccountAndCanLeaveTheNetworkAgain) {
    CGlobalInfo& global = CGlobalInfo::getInstance();
    // The same call works both ways: it takes a guest to the sign-in and a signed-in player out of
    // the network.
    const auto leave = [&] { CApplicationFacade::getInstance().gs_oParentLayer()->FacebookLogOut(true); };
    game.press("guest-button");
    game.seen();
    const std::string guest = uid();

    leave();
    EXPECT_EQ(game.seen(), "spinner");
    EXPECT_EQ(agree(), "sign-out-button");
    EXPECT_TRUE(global.gs_bFBLogin());
    EXPECT_EQ(uid(), guest);
    // The account has passed to the network's keys. That is why leaving again ends at the buttons
    // and not in the guest's account.
    EXPECT_FALSE(guestKeys.areAllSet());

    leave();
    EXPECT_EQ(game.seen(), "guest-button");
    EXPECT_EQ(lastCall(), "log out");
    EXPECT_FALSE(facebookKeys.areAllSet());
}

TEST_F(SocialSignInTest, AGuestFindsHisAccountAgainAfterPlayingAsSomebodyWhoHadOne) {
    const auto leave = [&] { CApplicationFacade::getInstance().gs_oParentLayer()->FacebookLogOut(true); };
    // This player must have an account before the guest does. Otherwise the guest's own account
    // would be joined to the network, as in the test above, and the uid would stay the same.
    game.press("sign-in-button");
    agree();
    game.press("sign-out-button");
    game.seen();
    game.press("guest-button");
    game.seen();
    const std::string guest = uid();
    leave();
    game.seen();
    agree();
    EXPECT_NE(uid(), guest);
    leave();
    // Here the guest's account comes back at once, without a button being pressed.
    EXPECT_EQ(game.seen(), "sign-out-button");
    EXPECT_EQ(uid(), guest);
}

TEST_F(SocialSignInTest, WhoSignsOutIsAskedAgainWhoHeIs) {
    game.press("sign-in-button");
    agree();
    game.press("sign-out-button");
    EXPECT_EQ(game.seen(), "guest-button");
    EXPECT_EQ(lastCall(), "log out");
}

TEST_F(SocialSignInTest, WhatTheNetworkReportsDuringTheGameIsNoSignIn) {
    game.press("sign-in-button");
    agree();
    // Kept for comparison: if a late report started the sign-in again and built another parent
    // layer, the nodes alone might not show it.
    const auto main = CApplicationFacade::getInstance().gs_oParentLayer();
    for (const SocialReport later : {SocialReport::publishPermissionsUpdated, SocialReport::publishPermissionsFailed,
                                     SocialReport::readPermissionsUpdated}) {
        report(later);
        EXPECT_EQ(game.seen(), "sign-out-button");
        EXPECT_EQ(CApplicationFacade::getInstance().gs_oParentLayer(), main);
    }
}

}  // namespace
}  // namespace marovell
