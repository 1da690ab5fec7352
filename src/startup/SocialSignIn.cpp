/*
 * Signs the player in to the social network by a chain of reports. start asks for a login or for
 * permissions, onFacebookEvent waits for the outcome, and setMyInfo fetches the profile before
 * onKnown is called. m_waiting is true only while such a chain runs; reports and profile answers
 * that come outside it are dropped.
 */
#include "startup/SocialSignIn.h"

#include "base/CDebug.h"
#include "core/CGlobalInfo.h"
#include "core/WebAnswer.h"
#include "platform/Platform.h"
#include "platform/phone/Phone.h"

namespace marovell {

static SocialNetwork& network() {
    return *World::current().platform().phone.social;
}

void SocialSignIn::start() {
    // Set before the network is asked for anything, because a report that came at once would
    // otherwise be ignored.
    m_waiting = true;
    if (!network().supported()) return fail("there is no social network");
    if (!m_initialised) {
        // The listener is added on the first start only. Added again, it would handle each later
        // report twice.
        m_initialised = true;
        network().reported.add(*this, &SocialSignIn::onFacebookEvent);
        network().start(CGlobalInfo::getInstance().gs_strFacebookAppID());
    }
    debug("LOG1", "Login with facebook...");
    if (network().loggedIn()) {
        // With a login already there, the report on these permissions is what leads on to
        // setMyInfo.
        network().requestReadPermissions("user_friends,email");
    } else {
        network().logIn("public_profile,user_friends,email");
    }
}

void SocialSignIn::logOut() {
    if (network().loggedIn()) network().logOut();
}

void SocialSignIn::forget() {
    // Also makes a profile answer that is still on its way count for nothing. The player's id and
    // name stay as they were.
    m_waiting = false;
    m_accessToken.clear();
}

void SocialSignIn::onFacebookEvent(SocialReport report) {
    if (!m_waiting) return;
    switch (report) {
        case SocialReport::loggedIn:
        case SocialReport::publishPermissionsUpdated:
            if (network().loggedIn()) setMyInfo();
            break;
        case SocialReport::readPermissionsUpdated:
            if (network().loggedIn()) {
                setMyInfo();
            } else {
                network().requestPublishPermissions("publish_actions");
            }
            break;
        case SocialReport::loggedOut:
            break;
        case SocialReport::loginCancelled:
            return fail("cancelled");
        case SocialReport::loginFailed:
            return fail("the login failed");
        case SocialReport::readPermissionsFailed:
        case SocialReport::publishPermissionsFailed:
            return fail("a permission was refused");
    }
}

void SocialSignIn::setMyInfo() {
    network().send({"GET", "me", {}}, {*this, [this](const SocialAnswer& answer) {
                                           // Two reports in a row can each send this request. The
                                           // first good answer ends the waiting, so the second
                                           // stops here and onKnown is called once.
                                           if (!m_waiting) return;
                                           const WebAnswer profile(answer.json);
                                           if (!answer.ok || profile.text("id").empty()) return fail("no profile");
                                           m_waiting = false;
                                           m_player.gs_strUID = profile.text("id");
                                           m_player.gs_strName = profile.text("name");
                                           // The player and the token are filled in before
                                           // onKnown, whose listener may read both.
                                           m_accessToken = network().accessToken();
                                           CGlobalInfo::getInstance().gs_strMyEmail(profile.text("email"));
                                           onKnown();
                                       }});
}

void SocialSignIn::fail(const std::string& reason) {
    // Cleared before the callback, so that a listener can call start again without its new wait
    // being wiped out.
    m_waiting = false;
    onFailed(reason);
}

}  // namespace marovell
