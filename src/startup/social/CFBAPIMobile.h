#pragma once

#include "mvc/Notifier.h"
#include "platform/World.h"
#include "startup/social/ICFBAPI.h"
#include "startup/social/PlayerPictures.h"
#include "startup/social/PublishPermission.h"

namespace marovell {

struct SocialAnswer;

// The social network through the device's own service for it. One for the whole run: whoever signs in next uses it
// again.
class CFBAPIMobile : public ICFBAPI, public Owner, Notifier {
public:
    static CFBAPIMobile& getInstance() { return World::current().single<CFBAPIMobile>(); }

    // Finds out who has signed in to the network, and tells whether it could.
    void setMyInfo(Callback<void(bool)> done);
    const SFBUserInfo& gs_oGetMyFBUserInfo() const override { return m_oMyFBUserInfo; }

    void onSendFBFriend(Callback<void(bool, const std::string&)> done) override;
    const std::vector<SFBUserInfo>& getFriendListUseThisApp() const override { return m_vFriendsList; }
    void setFriendsListClear() override { m_vFriendsList.clear(); }
    void GetFriendListToUser(int start, int count);  // only a web build asks for such a page
    void onGetNotAppFriends(Callback<void()> done) override;

    void CheckPublishActionPermission(Callback<void(bool)> done) override { m_permission.check(std::move(done)); }
    void PublishActionPermissionCheckAndRequest(Callback<void(bool)> done) override {
        m_permission.checkAndRequest(std::move(done));
    }
    // These say yes when the permission has been found before, and else nothing.
    void CheckPublishStreanPermission(const Callback<void(bool)>& done) const {
        if (m_permission.isKnown()) done(true);
    }
    void CheckPublishStreanPermissionToTrueFalse(const Callback<void(bool)>& done) const {
        CheckPublishStreanPermission(done);
    }

    // Takes what a page has told of the player's likes, and answers whoever asked for the friends last.
    void onCheckFanpageLikeCall(const std::string& answer);

    void sendAppRequest(const std::string& title, const std::string& message, const std::string& facebookId,
                        Callback<void(const std::string&)> done = {}) {
        sendAppRequestMultiUser(title, message, {facebookId}, std::move(done));
    }
    void sendDialog(const std::string& testRecipient);  // a gift, to try the network's dialog

    void sendFeedMessage(const std::string& facebookId, const std::string& message, const Fields& story) override;

    void sendAppRequestMultiUser(const std::string& title, const std::string& message,
                                 const std::vector<std::string>& friends, Callback<void(const std::string&)> done,
                                 const std::string& data = {}) override;
    void getMyAppRequestList(Callback<void(const std::vector<SAppRequest>&)> done) override;
    void deleteAppRequest(const std::string& requestId) override;

    Picture getPicSquareByAccountSite(const SFBUserInfo* user, const std::string& facebookId, int accountSite,
                                      double width = 0, double height = 0, int avatar = 0) override;
    Picture getFaceBookPicSquare(const SFBUserInfo* user, const std::string& facebookId, double width = 0,
                                 double height = 0) override;
    Picture getFaceBookInvitePicSquare(const SFBUserInfo& user, const std::string& facebookId, double width,
                                       double height, const std::string& address) override;
    Picture getMyPicSquare() override { return getFaceBookPicSquare(nullptr, m_oMyFBUserInfo.gs_strUID); }

    Picture getDummyPicSquare(int number, int accountSite, double width = 0, double height = 0) {
        return m_pictures.showKnown(std::to_string(accountSite) + "-" + std::to_string(number), "Avarta",
                                    {width, height});
    }
    void freePicSquare(const std::string& key) { m_pictures.abandon(key); }

    void onAppEventAchievedLevel(const std::string& level) override;
    void onGameAppEventCustomEvent(const std::string& name) override;
    void onAppEventCredits(double realMoney, const std::string& type, const std::string& product) override;

    void clearFBAPI() override;
    void exitApplication() override;

private:
    friend class World;
    CFBAPIMobile() = default;

    // Sends a request whose answer is of no use after the sign-out.
    void send(const std::string& method, const std::string& path, const Fields& parameters,
              std::function<void(const SocialAnswer&)> done);
    void addFriends(const SocialAnswer& answer);

    SFBUserInfo m_oMyFBUserInfo;
    std::vector<SFBUserInfo> m_vFriendsList;
    std::size_t m_iAppFriendCount = 0;     // received in this session
    bool m_bReceiveAppFriends = false;     // all of them
    bool m_bNotAppFriendReceived = false;  // or asked for
    Callback<void(bool, const std::string&)> m_fnOnResultInit;
    PublishPermission m_permission;
    PlayerPictures m_pictures;
    std::unique_ptr<Owner> m_session = std::make_unique<Owner>();
};

}  // namespace marovell
