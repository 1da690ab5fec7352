#include "startup/login/SocialSignIn.h"

#include "base/CDebug.h"
#include "core/CGlobalInfo.h"
#include "platform/Platform.h"
#include "platform/phone/Phone.h"
#include "startup/social/CFBAPIMobile.h"

namespace marovell {

static SocialNetwork& network() {
    return *World::current().platform().phone.social;
}

void SocialSignIn::start() {
    m_waiting = true;
    if (!network().supported()) return fail("there is no social network");
    if (std::exchange(m_bFacebookInitOnce, false)) {
        network().reported.add(*this, &SocialSignIn::onFacebookEvent);
        CFBAPIMobile& connector = CFBAPIMobile::getInstance();
        connector.init(CGlobalInfo::getInstance().gs_strFacebookAppID());
        connector.onAppEventActivateApp();
    }
    loginFacebook();
}

void SocialSignIn::loginFacebook() {
    debug("LOG1", "Login with facebook...");
    if (network().loggedIn()) {
        network().requestReadPermissions("user_friends,email");
    } else {
        network().logIn("public_profile,user_friends,email");
    }
}

void SocialSignIn::logOut() {
    if (network().loggedIn()) network().logOut();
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
    const auto answered = [this](bool known) {
        if (!m_waiting) return;
        if (!known) return fail("no profile");
        m_waiting = false;
        onKnown();
    };
    CFBAPIMobile::getInstance().setMyInfo({*this, answered});
}

void SocialSignIn::fail(const std::string& reason) {
    m_waiting = false;
    onFailed(reason);
}

}  // namespace marovell
