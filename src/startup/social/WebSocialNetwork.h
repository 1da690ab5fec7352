#pragma once

#include "platform/phone/SocialNetwork.h"

namespace marovell {

class NativeDialog;
class WebAnswer;

// The social network by its web interface, for machines that have no program of its own. It asks the player in dialogs:
// who he is, whom he invites, what he permits. A sign-in lasts until he signs out, over all restarts. Whoever doesn't
// want to post is asked again when the program has been started anew.
class WebSocialNetwork : public SocialNetwork, public Owner {
public:
    bool supported() const override { return true; }

    void start(const std::string& applicationId) override;
    bool loggedIn() const override { return !m_token.empty(); }
    std::string accessToken() const override { return m_token; }

    void logIn(const std::string& permissions) override;
    void logOut() override;
    void requestReadPermissions(const std::string& permissions) override;  // the sign-in gives all of them
    void requestPublishPermissions(const std::string& permissions) override;

    void send(const SocialRequest& request, Callback<void(const SocialAnswer&)> done) override;
    void invite(const SocialInvitation& invitation, Callback<void(const std::string&)> done) override;
    void dialog(const std::string& page, const Fields& parameters, Callback<void(const SocialAnswer&)> done) override;

private:
    void sendAgreed(const std::string& page, const Fields& parameters, Callback<void(const SocialAnswer&)> done);
    void askWhoItIs(const std::vector<WebAnswer>& people);
    void logInAs(const std::string& id);
    void keep(const std::string& token);
    void reportSoon(SocialReport report);

    std::string m_token;                   // empty while nobody is signed in
    bool m_mayPost = true;                 // as far as he has said
    std::weak_ptr<NativeDialog> m_dialog;  // of the sign-in
    std::optional<std::string> m_agreed;   // the message whose answer is being told: more of it needs no question
};

}  // namespace marovell
