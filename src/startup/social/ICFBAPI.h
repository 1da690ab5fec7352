#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/Property.h"
#include "core/records/SFBUserInfo.h"
#include "core/records/SFriendInfo.h"
#include "display/Container.h"
#include "platform/network/Http.h"

namespace marovell {

// Something that a friend sent through the social network, as it waits there for the player.
struct SAppRequest {
    std::string id;
    std::string strFromId;  // the friend; empty when the network doesn't tell
    std::string strMessage;
    std::string strData;         // what the friend's game added, in JSON
    std::string strCreatedTime;  // "2026-01-31T18:30:00+0000"
};

// Takes nothing when the network has failed.
using AppRequestsCallback = Callback<void(const std::optional<std::vector<SAppRequest>>&)>;

// The social network, as the screens of the game use it: who the player is there, his friends, what they send each
// other, and the pictures of all players. Questions are answered later; an answer that comes after the sign-out is not
// told any more.
class ICFBAPI {
public:
    virtual ~ICFBAPI() = default;

    Property<std::string> gs_strAccessToken;  // no log may show it
    virtual const SFBUserInfo& gs_oGetMyFBUserInfo() const = 0;
    virtual bool gs_bIsFanPageLikeUser() const = 0;
    virtual void gs_bIsFanPageLikeUser(bool likes) = 0;

    // Loads the friends who play this game, once in a session, and then tells whether it could, with a text for the
    // log; and so again for each further page. They are kept until the list is cleared.
    virtual void onSendFBFriend(Callback<void(bool, const std::string&)> done) = 0;
    virtual const std::vector<SFBUserInfo>& getFriendListUseThisApp() const = 0;
    virtual void setFriendsListClear() = 0;

    // For networks that tell the friends in several pages, with those who don't play among them. This one doesn't.
    bool gs_bHasFriend() const { return false; }
    bool gs_bCheckLoadRemainFriend() const { return false; }
    virtual void GetCallRemainFriendList() = 0;
    std::vector<SFBUserInfo> getFriendListNotUseThisApp() const { return {}; }

    // Loads the friends who don't play yet; false when they have come before, or are on their way. Whoever keeps the
    // friend lists listens for them; `done` is called after, and also when there was no answer.
    virtual bool onGetNotAppFriends(Callback<void()> done) = 0;
    Signal<const std::vector<SFriendInfo>&> notAppFriendsReceived;

    // Whether the game may post to the player's feed. On a phone the check also asks the player for the permission, and
    // tells nothing when he refuses; elsewhere the second one asks him.
    virtual void CheckPublishActionPermission(Callback<void(bool)> done) = 0;
    virtual void PublishActionPermissionCheckAndRequest(Callback<void(bool)> done) = 0;

    // Posts to a feed, the player's own when no id is given. The story may have: picture, link, name, caption,
    // description, source, place, tags.
    virtual void sendFeedMessage(const std::string& facebookId, const std::string& message, const Fields& story) = 0;

    // Lets the player send an invitation or a gift to friends. Tells the id of the request; none when he didn't.
    virtual void sendAppRequestMultiUser(const std::string& title, const std::string& message,
                                         const std::vector<std::string>& friends,
                                         Callback<void(const std::string& requestId)> done,
                                         const std::string& data = {}) = 0;

    // Would have the network sell a product, which it does only to a game in a web page. Here it is only logged.
    virtual void sendBuyCoin2(bool mobile, const std::string& requestId, const std::string& pricePointId,
                              const std::string& product) = 0;

    // What friends have sent to the player. Tells nothing when there is no answer.
    virtual void getMyAppRequestList(AppRequestsCallback done) = 0;
    virtual void deleteAppRequest(const std::string& requestId) = 0;

    // A picture in a node of its own, at once; what has to be loaded appears in it later. A width or height of 0 is the
    // picture's own. An avatar of the game (above 0) goes before the player's picture in the network, which only the
    // account sites 1 and 4 have. The record of a player may be missing.
    using Picture = std::shared_ptr<Container>;
    virtual Picture getPicSquareByAccountSite(const SFBUserInfo* user, const std::string& facebookId, int accountSite,
                                              double width = 0, double height = 0, int avatar = 0) = 0;
    virtual Picture getFaceBookPicSquare(const SFBUserInfo* user, const std::string& facebookId, double width = 0,
                                         double height = 0) = 0;
    virtual Picture getFaceBookInvitePicSquare(const SFBUserInfo& user, const std::string& facebookId, double width,
                                               double height, const std::string& address) = 0;
    virtual Picture getMyPicSquare() = 0;

    // What the player does in the game, for the network's statistics; see CFacebookAppEventManager.
    virtual void onAppEventAchievedLevel(const std::string& level) = 0;
    virtual void onGameAppEventCustomEvent(const std::string& name) = 0;
    virtual void onAppEventActivateApp() = 0;
    virtual void onAppEventCredits(double realMoney, const std::string& type, const std::string& product) = 0;

    virtual void clearFBAPI() = 0;  // ends the session, when the player signs out
    virtual void exitApplication() = 0;
};

}  // namespace marovell
