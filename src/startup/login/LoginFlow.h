#pragma once

#include <memory>

#include "platform/network/HttpLoader.h"
#include "startup/login/SocialSignIn.h"
#include "startup/store/PendingPurchases.h"

namespace marovell {

class CLogIn;
class CMain;
class JOV;
class LoginPopups;
class NativeDialog;

// The road to the running game, from the program's start and again after each sign-out: may this version play, which
// account does the player have, does the web server let it in. Where the road ends, a notice tells why, or the player
// chooses anew how to sign in.
class LoginFlow : public Owner {
public:
    LoginFlow(CLogIn& screen, LoginPopups& popups, JOV& document);

    void GetSystemInfo();  // begins the road
    void GetAppVersionCheck();

    void OnGuestClick();
    void OnFacebookClick();
    void OnFacebookLogOut(bool logOutButtonClicked);

    // The running game, if there is one.
    const std::shared_ptr<CMain>& gs_oMain() const { return m_oMain; }

private:
    void onResPushAuthorisation();
    void CallbackAppVersionCheck(bool succeeded);
    void StarFlow();
    void onCredentialsRead();
    void playAsNew();
    void signInAsKnown();
    void JoinFlow();
    void AuthFlow();
    void OnJoinInfoCallback(const HttpAnswer& answer);
    void OnAuthInfoCallback(const HttpAnswer& answer);
    void keepAccount() const;
    void StartHome();

    void tellOfFullDisk();
    void onMyInfoCallback();
    void WebFacebookInitCompleteCallback();
    void signInAsGuest();
    void leaveFacebook();

    CLogIn& m_screen;
    LoginPopups& m_popups;
    JOV& m_document;
    SocialSignIn m_social;
    HttpLoader m_joinLoader, m_authLoader;
    PendingPurchases m_pendingPurchases;
    bool m_bAwaitsPush = false;            // the version check comes after that
    std::weak_ptr<NativeDialog> m_notice;  // while he reads it
    std::shared_ptr<CMain> m_oMain;
};

}  // namespace marovell
