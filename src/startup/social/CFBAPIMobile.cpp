/*
 * Reads the player's profile and friends from the device's social network service, chooses the
 * pictures of players, and forwards app events to CFacebookAppEventManager. Requests made through
 * send belong to m_session, which clearFBAPI replaces at the sign-out, so that answers still on
 * their way are dropped. Pages of friends share one counter and one callback, the one that
 * onSendFBFriend stored last; it has to be stored before a page is asked for.
 */
#include "startup/social/CFBAPIMobile.h"

#include "base/CDebug.h"
#include "core/SFacadeMessage.h"
#include "core/WaitingAnimation.h"
#include "core/WebAnswer.h"
#include "startup/Shortcuts.h"
#include "startup/social/CFacebookAppEventManager.h"

namespace marovell {
namespace {

constexpr std::size_t FACEBOOK_FRIEND_LIST_LIMIT_COUNT = 5000;  // so many are asked for at once
constexpr int lastBuiltInAvatar = 999;
constexpr std::size_t longestLastingId = 20;

SFBUserInfo person(const WebAnswer& entry) {
    SFBUserInfo person;
    person.gs_strUID = entry.text("id");
    person.gs_strName = entry.text("name");
    return person;
}

// The name under which the device keeps the picture of a player. Whoever can be invited has a long id that is another
// one in the next session; the file of his picture stays the same.
std::string nameOfPicture(const std::string& facebookId, const std::string& address) {
    // "/p/12_n.jpg?oh=5" loses its query and then its folders, which leaves "12_n.jpg". An address
    // without '?' or '/' is kept whole, because find gives npos: substr then takes everything, and
    // npos + 1 is 0. An id of up to 20 characters is the name itself, as is a longer one whose
    // address yields no file.
    const std::string path = address.substr(0, address.find('?'));
    const std::string file = path.substr(path.rfind('/') + 1);
    return facebookId.size() <= longestLastingId || file.empty() ? facebookId : file;
}

}  // namespace

void CFBAPIMobile::send(const std::string& method, const std::string& path, const Fields& parameters,
                        std::function<void(const SocialAnswer&)> done) {
    socialNetwork().send({method, path, parameters}, {*m_session, std::move(done)});
}

void CFBAPIMobile::init(const std::string& applicationId) {
    gs_strFBAppID(applicationId);
    socialNetwork().start(applicationId);
}

void CFBAPIMobile::setMyInfo(Callback<void(bool)> done) {
    const auto read = [this, done](const SocialAnswer& answer) {
        const WebAnswer profile(answer.json);
        // An answer without an id counts as a failure too, and leaves the earlier profile in
        // place. On success the profile, access token and email are all set before done(true), so
        // the callback can read them.
        if (!answer.ok || profile.text("id").empty()) return done(false);
        m_oMyFBUserInfo = person(profile);
        gs_strAccessToken(socialNetwork().accessToken());
        CGlobalInfo::getInstance().gs_strMyEmail(profile.text("email"));
        done(true);
    };
    // The owner is this object and not the session, so clearFBAPI doesn't cancel this request.
    socialNetwork().send({"GET", "me", {}}, {*this, read});
}

void CFBAPIMobile::onSendFBFriend(Callback<void(bool, const std::string&)> done) {
    m_fnOnResultInit = std::move(done);
    onGetAppFriends();
}

// Each call asks for the page that begins where the received ones end. After a full page of 5000
// the next offset is 5000; if 1200 more come, the counter is 6200, the flag is set and further
// calls send nothing.
bool CFBAPIMobile::onGetAppFriends() {
    if (m_bReceiveAppFriends) return false;
    askForFriends(m_iAppFriendCount, FACEBOOK_FRIEND_LIST_LIMIT_COUNT);
    return true;
}

void CFBAPIMobile::GetCallRemainFriendList() {
    GetFriendListToUser(0, FACEBOOK_FRIEND_LIST_LIMIT_COUNT);
}

void CFBAPIMobile::GetFriendListToUser(std::size_t start, std::size_t count) {
    if (!CGlobalInfo::getInstance().gs_bMobileDevice()) askForFriends(start, count);
}

void CFBAPIMobile::askForFriends(std::size_t start, std::size_t count) {
    const auto tell = [this](const SocialAnswer& answer) {
        if (!answer.ok) {
            // The counter and the flag stay as they were, so the next onGetAppFriends asks for the
            // same page again.
            debug("LOG1", answer.json);
            return m_fnOnResultInit(false, "CFBAPI QueryResults Fail error");
        }
        // The friends are added first, since the callback may read the list.
        addFriends(answer);
        m_fnOnResultInit(true, "CFBAPI Count Success");
    };
    send("GET", "me/friends", {{"offset", std::to_string(start)}, {"limit", std::to_string(count)}}, tell);
}

void CFBAPIMobile::gs_bIsFanPageLikeUser(bool likes) {
    debug("LOG1", "gs_bIsFanPageLikeUser value:", likes ? "true" : "false");
    m_bIsFanPageLikeUser = likes;
}

void CFBAPIMobile::onCheckFanpageLikeCall(const std::string& answer) {
    debug("LOG1", answer);
    if (WebAnswer(answer).has("likes")) gs_bIsFanPageLikeUser(true);
    m_fnOnResultInit(true, "CFBAPI FanpageLike success");
}

// Appends to the list and never replaces it. The counter is kept apart from the list's size
// because setFriendsListClear empties the list, and the next offset must not fall back with it.
void CFBAPIMobile::addFriends(const SocialAnswer& answer) {
    const auto friends = WebAnswer(answer.json).list("data");
    for (const WebAnswer& entry : friends) {
        m_vFriendsList.push_back(person(entry));
        m_vFriendsList.back().gs_bIsAppUser = true;
    }
    m_iAppFriendCount += friends.size();
    // A page that isn't full is the last one: 4999 friends end the search. Exactly 5000 lead to
    // one more request, and an empty answer to it ends the search as well.
    m_bReceiveAppFriends = friends.size() < FACEBOOK_FRIEND_LIST_LIMIT_COUNT;
}

bool CFBAPIMobile::onGetNotAppFriends(Callback<void()> done) {
    // The flag is set before the request leaves, so a second call during the wait returns false
    // and its callback isn't kept. A failed answer clears the flag, and the friends can be asked
    // for again.
    if (std::exchange(m_bNotAppFriendReceived, true)) return false;
    send("GET", "me/invitable_friends", {{"limit", std::to_string(FACEBOOK_FRIEND_LIST_LIMIT_COUNT)}},
         [this, done, hold = WaitingAnimation::holdUnlessAtTable()](const SocialAnswer& answer) mutable {
             std::vector<SFriendInfo> friends;
             for (const WebAnswer& entry : WebAnswer(answer.json).list("data")) {
                 // The reference stays valid while it is used, because the vector grows only at
                 // the next turn of the loop.
                 SFBUserInfo& user = friends.emplace_back().m_oFBUserInfo.emplace(person(entry));
                 user.gs_strImgURL = entry.at("picture").at("data").text("url");
             }
             m_bNotAppFriendReceived = answer.ok;
             if (answer.ok) notAppFriendsReceived(friends);
             // The waiting animation is let go after the friends are stored and before the screens
             // are told to refresh. done() runs after a failure too.
             hold.reset();
             if (answer.ok) sendNotification(SFacadeMessage::MAIN_FRIENDLIST_REFRESH, true);
             done();
         });
    return true;
}

// The avatar number decides first, the account only when that is 0 or less. Number 1203 is shown
// from the avatar host as "avata1203.jpg" under the key "jov_avatar_1203"; 12 is the built-in
// "avata12". With 0, accounts of site 1 or 4 get the network's picture and others the disabled
// one.
ICFBAPI::Picture CFBAPIMobile::getPicSquareByAccountSite(const SFBUserInfo* user, const std::string& facebookId,
                                                         int accountSite, double width, double height, int avatar) {
    const std::string number = std::to_string(avatar);
    if (avatar > lastBuiltInAvatar) {
        const std::string key = "jov_avatar_" + number;
        const std::string& host = CGlobalInfo::getInstance().gs_strAvatarHost();
        return m_pictures.show({key, key, "https://" + host + "/jov/Avatar/avata" + number + ".jpg"}, {width, height});
    }
    if (avatar > 0) return PlayerPictures::showBuiltIn("avata" + number, {width, height}, "avata1");
    if (accountSite == 1 || accountSite == 4) return getFaceBookPicSquare(user, facebookId, width, height);
    return PlayerPictures::showBuiltIn("BlackJack_User_Avatar_disable", {width, height});
}

ICFBAPI::Picture CFBAPIMobile::getFaceBookPicSquare(const SFBUserInfo* user, const std::string& facebookId,
                                                    double width, double height) {
    const std::string& host = CGlobalInfo::getInstance().gs_strFacebookGraphHost();
    // A null user becomes an empty one. It has no picture address, so nameOfPicture falls back to
    // the id.
    return getFaceBookInvitePicSquare(user ? *user : SFBUserInfo(), facebookId, width, height,
                                      "https://" + host + "/v2.8/" + facebookId + "/picture?width=160&height=160");
}

ICFBAPI::Picture CFBAPIMobile::getFaceBookInvitePicSquare(const SFBUserInfo& user, const std::string& facebookId,
                                                          double width, double height, const std::string& address) {
    return m_pictures.show({facebookId, nameOfPicture(facebookId, user.gs_strImgURL), address, "Avarta"},
                           {width, height});
}

void CFBAPIMobile::onAppEventAchievedLevel(const std::string& level) {
    CFacebookAppEventManager::getInstance().onAppEventAchievedLevel(level);
}

void CFBAPIMobile::onGameAppEventCustomEvent(const std::string& name) {
    CFacebookAppEventManager::getInstance().onGameAppEventCustomEvent(name);
}

void CFBAPIMobile::onAppEventActivateApp() {
    CFacebookAppEventManager::getInstance().onAppEventActivateApp();
}

void CFBAPIMobile::onAppEventCredits(double realMoney, const std::string& type, const std::string& product) {
    // The amount is forwarded unscaled: the event manager takes hundredths and does the
    // conversion.
    CFacebookAppEventManager::getInstance().onAppEventCredits(realMoney, type, product);
}

void CFBAPIMobile::clearFBAPI() {
    // This comes first, so that a late page can't raise the counter after its reset. The friends
    // list stays: unless setFriendsListClear empties it, the next first page is appended to the
    // old entries.
    m_session = std::make_unique<Owner>();
    m_iAppFriendCount = 0;
    m_bReceiveAppFriends = m_bNotAppFriendReceived = false;
    m_pictures.clear();
}

void CFBAPIMobile::exitApplication() {
    device().quit();
}

}  // namespace marovell
