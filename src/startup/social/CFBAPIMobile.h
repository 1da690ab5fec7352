#pragma once

#include "mvc/Notifier.h"
#include "platform/World.h"
#include "startup/social/ICFBAPI.h"
#include "startup/social/PlayerPictures.h"
#include "startup/social/PublishPermission.h"

namespace marovell {

struct SocialAnswer;

// The social network through the device's own service for it. One for the whole run: whoever signs in next uses it
// again. Requests and the feed are in CFBAPIMobileRequests.cpp.
class CFBAPIMobile : public ICFBAPI, public Owner, Notifier {
public:
    static CFBAPIMobile& getInstance() { return World::current().single<CFBAPIMobile>(); }

    void init(const std::string& applicationId);  // before anybody signs in to the network
    Property<std::string> gs_strFBAppID;
    Property<bool> gs_bMobileCurrencyEnable;

    // Finds out who has signed in to the network, and tells whether it could.
    void setMyInfo(Callback<void(bool)> done);
    const SFBUserInfo& gs_oGetMyFBUserInfo() const override { return m_oMyFBUserInfo; }

    void onSendFBFriend(Callback<void(bool, const std::string&)> done) override;
    bool onGetAppFriends();  // false when all of them have come before
    const std::vector<SFBUserInfo>& getFriendListUseThisApp() const override { return m_vFriendsList; }
    void setFriendsListClear() override { m_vFriendsList.clear(); }
    void GetCallRemainFriendList() override;
    void GetFriendListToUser(std::size_t start, std::size_t count);  // a phone never asks for such a page
    bool onGetNotAppFriends(Callback<void()> done) override;

    void CheckPublishActionPermission(Callback<void(bool)> done) override { m_permission.check(std::move(done)); }
    void PublishActionPermissionCheckAndRequest(Callback<void(bool)> done) override {
        m_permission.checkAndRequest(std::move(done));
    }
    bool gs_bupdatePermiision() const { return m_permission.gs_bupdatePermiision(); }
    void gs_bupdatePermiision(bool asked) { m_permission.gs_bupdatePermiision(asked); }
    void onUpdatePermission() { m_permission.onUpdatePermission(); }

    bool gs_bIsFanPageLikeUser() const override { return m_bIsFanPageLikeUser; }
    void gs_bIsFanPageLikeUser(bool likes) override;

    void sendFeedMessage(const std::string& facebookId, const std::string& message, const Fields& story) override;

    void sendAppRequestMultiUser(const std::string& title, const std::string& message,
                                 const std::vector<std::string>& friends, Callback<void(const std::string&)> done,
                                 const std::string& data = {}) override;
    void getMyAppRequestList(AppRequestsCallback done) override;
    void deleteAppRequest(const std::string& requestId) override;

    // A dialog that only a game in a web page gets. This writes to the log what it would be opened with.
    void sendBuyCoin2(bool mobile, const std::string& requestId, const std::string& pricePointId,
                      const std::string& product) override;

    Picture getPicSquareByAccountSite(const SFBUserInfo* user, const std::string& facebookId, int accountSite,
                                      double width = 0, double height = 0, int avatar = 0) override;
    Picture getFaceBookPicSquare(const SFBUserInfo* user, const std::string& facebookId, double width = 0,
                                 double height = 0) override;
    Picture getFaceBookInvitePicSquare(const SFBUserInfo& user, const std::string& facebookId, double width,
                                       double height, const std::string& address) override;
    Picture getMyPicSquare() override { return getFaceBookPicSquare(nullptr, m_oMyFBUserInfo.gs_strUID); }

    void onAppEventAchievedLevel(const std::string& level) override;
    void onGameAppEventCustomEvent(const std::string& name) override;
    void onAppEventActivateApp() override;
    void onAppEventCredits(double realMoney, const std::string& type, const std::string& product) override;

    void clearFBAPI() override;
    void exitApplication() override;

    // Nobody here calls these.

    // Say yes when the permission has been found before, and else nothing.
    void CheckPublishStreanPermission(const Callback<void(bool)>& done) const {
        if (m_permission.isKnown()) done(true);
    }
    void CheckPublishStreanPermissionToTrueFalse(const Callback<void(bool)>& done) const {
        CheckPublishStreanPermission(done);
    }
    // As sendBuyCoin2().
    static void sendFeedMessageUI(const Fields& story, const std::string& actionName = {},
                                  const std::string& actionLink = {});
    static void sendBuyCoin(const std::string& product);
    Picture getDummyPicSquare(int number, int accountSite, double width = 0, double height = 0) {
        return m_pictures.showKnown(std::to_string(accountSite) + "-" + std::to_string(number), "Avarta",
                                    {width, height});
    }
    void freePicSquare(const std::string& key) { m_pictures.abandon(key); }
    // Takes what a page has told of the player's likes, and answers whoever asked for the friends last.
    void onCheckFanpageLikeCall(const std::string& answer);
    // By the network's web dialog, also on a phone. The second sends a gift to the settings' "testRecipient".
    void sendAppRequest(const std::string& title, const std::string& message, const std::string& facebookId,
                        Callback<void(const SocialAnswer&)> done = {});
    void sendDialog();
    // For a developer who wants to see in the log what the network answers.
    static void sendAppRequestCallbackExample(const SocialAnswer& answer);
    static void getMyAppRequestListCallbackExample(const SocialAnswer& answer);
    static void deleteAppRequestCallbackExample(const SocialAnswer& answer);

private:
    friend class World;
    CFBAPIMobile() = default;

    // Sends a request whose answer is of no use after the sign-out.
    void send(const std::string& method, const std::string& path, const Fields& parameters,
              std::function<void(const SocialAnswer&)> done);
    void askForFriends(std::size_t start, std::size_t count);
    void addFriends(const SocialAnswer& answer);

    SFBUserInfo m_oMyFBUserInfo;
    std::vector<SFBUserInfo> m_vFriendsList;
    std::size_t m_iAppFriendCount = 0;     // received in this session
    bool m_bReceiveAppFriends = false;     // all of them
    bool m_bNotAppFriendReceived = false;  // or on their way
    bool m_bIsFanPageLikeUser = false;
    Callback<void(bool, const std::string&)> m_fnOnResultInit;
    PublishPermission m_permission;
    PlayerPictures m_pictures;
    std::unique_ptr<Owner> m_session = std::make_unique<Owner>();
};

}  // namespace marovell
