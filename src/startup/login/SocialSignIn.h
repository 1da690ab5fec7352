#pragma once

#include <string>

#include "platform/Owner.h"
#include "platform/phone/SocialNetwork.h"

namespace marovell {

// Lets the player sign in to the social network, until the connector knows who he is there. Every start ends in one of
// the two callbacks. What the network reports at other times is for others.
class SocialSignIn : public Owner {
public:
    Callback<void()> onKnown;
    Callback<void(const std::string& reason)> onFailed;

    void start();
    void cancel() { m_waiting = false; }
    void logOut();  // of the network itself

private:
    void loginFacebook();
    void onFacebookEvent(SocialReport report);
    void setMyInfo();
    void fail(const std::string& reason);

    bool m_bFacebookInitOnce = true;  // the network is still to be started
    bool m_waiting = false;
};

}  // namespace marovell
