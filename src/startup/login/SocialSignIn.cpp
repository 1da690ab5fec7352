/*
 * Runs one sign-in to the social network at a time. start() opens the wait, the network's reports
 * drive it on to the player's profile, and the first success or failure closes it; m_waiting makes
 * later reports and answers count for nothing.
 */
#include "startup/login/SocialSignIn.h"

#include "base/CDebug.h"
#include "startup/Shortcuts.h"
#include "startup/social/CFBAPIMobile.h"

namespace marovell {

void SocialSignIn::start() {
    m_waiting = true;
    if (!socialNetwork().supported()) return fail("there is no social network");
    // Only the first supported start registers the handler, so that reports aren't handled twice.
    if (std::exchange(m_bFacebookInitOnce, false)) {
        socialNetwork().reported.add(*this, &SocialSignIn::onFacebookEvent);
        CFBAPIMobile& connector = CFBAPIMobile::getInstance();
        connector.init(CGlobalInfo::getInstance().gs_strFacebookAppID());
        connector.onAppEventActivateApp();
    }
    loginFacebook();
}

void SocialSignIn::loginFacebook() {
    debug("LOG1", "Login with facebook...");
    if (socialNetwork().loggedIn()) {
        socialNetwork().requestReadPermissions("user_friends,email");
    } else {
        socialNetwork().logIn("public_profile,user_friends,email");
    }
}

void SocialSignIn::logOut() {
    if (socialNetwork().loggedIn()) socialNetwork().logOut();
}

void SocialSignIn::onFacebookEvent(SocialReport report) {
    if (!m_waiting) return;
    switch (report) {
        case SocialReport::loggedIn:
        case SocialReport::publishPermissionsUpdated:
            if (socialNetwork().loggedIn()) setMyInfo();
            break;
        case SocialReport::readPermissionsUpdated:
            if (socialNetwork().loggedIn()) {
                setMyInfo();
            } else {
                // Without a login yet, the publish permission is asked for next, and its report
                // can lead to setMyInfo().
                socialNetwork().requestPublishPermissions("publish_actions");
            }
            break;
        case SocialReport::loggedOut:
            // Not a failure: the wait goes on.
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
    const auto answered = [this](bool known) {
        // cancel() or an earlier answer may have ended the wait while the profile was being
        // fetched.
        if (!m_waiting) return;
        if (!known) return fail("no profile");
        m_waiting = false;
        onKnown();
    };
    CFBAPIMobile::getInstance().setMyInfo({*this, answered});
}

void SocialSignIn::fail(const std::string& reason) {
    // Closed before the callback, so that the callback may call start() again.
    m_waiting = false;
    onFailed(reason);
}

}  // namespace marovell
