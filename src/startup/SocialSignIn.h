#pragma once

#include <string>

#include "core/records/SFBUserInfo.h"
#include "platform/Owner.h"
#include "platform/phone/SocialNetwork.h"

namespace marovell {

// Lets the player sign in to the social network, and finds out who he is there. Every start ends in one of the two
// callbacks. Between them, what the network reports is for others.
class SocialSignIn : public Owner {
public:
    Callback<void()> onKnown;
    Callback<void(const std::string& reason)> onFailed;

    void start();
    void logOut();  // of the network itself
    void forget();  // that the player has signed in, or is about to

    const SFBUserInfo& player() const { return m_player; }
    const std::string& accessToken() const { return m_accessToken; }

private:
    void onFacebookEvent(SocialReport report);
    void setMyInfo();
    void fail(const std::string& reason);

    bool m_initialised = false;  // once in a run
    bool m_waiting = false;
    SFBUserInfo m_player;
    std::string m_accessToken;
};

}  // namespace marovell
