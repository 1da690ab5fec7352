/*
 * Keeps the friends who play apart from the people who can be invited, and finds, sorts, filters
 * and removes them. Lookups by Facebook id share placeOf() and give null when nobody matches. The
 * lists hold shared pointers, so a found friend is the entry itself: a date or mark set on him
 * shows in the list, and he outlives his removal for whoever still holds him.
 */
#include "state/CFriendListManager.h"

#include <algorithm>

#include "GDS/Tessaro/ReverseTaggedUserInfo.h"
#include "base/CDebug.h"
#include "core/time/CTimeManager.h"
#include "startup/social/CFBAPI.h"

namespace marovell {
namespace {

using Friend = CFriendListManager::Friend;
using Friends = CFriendListManager::Friends;

Friends::const_iterator placeOf(const Friends& friends, std::string_view facebookId) {
    // Entries without Facebook data are passed over; they can't be found or removed by a Facebook
    // id.
    return std::ranges::find_if(
        friends, [&](const Friend& one) { return one->m_oFBUserInfo && one->m_oFBUserInfo->gs_strUID == facebookId; });
}

Friend friendAt(const Friends& friends, Friends::const_iterator place) {
    return place == friends.end() ? nullptr : *place;
}

void removeFriend(Friends& friends, std::string_view facebookId) {
    // Takes out the first match only. The check is needed because erasing at the end is undefined.
    if (const auto place = placeOf(friends, facebookId); place != friends.end()) friends.erase(place);
}

int secondsSince1970() {
    // The division cuts to whole seconds, the unit of the dates of sending.
    return int(CTimeManager::getInstance().getCurrentUTCTime() / 1s);
}

}  // namespace

CFriendListManager::CFriendListManager() {
    // Without a network nobody is announced here, and the object works all the same.
    if (ICFBAPI* const network = CFBAPI::getInstance()) {
        network->notAppFriendsReceived.add(*this, &CFriendListManager::addInvitable);
    }
}

CFriendListManager::~CFriendListManager() = default;

Friend CFriendListManager::getFriendItemUsingThisAppByFBId(std::string_view facebookId) const {
    return friendAt(m_playing, placeOf(m_playing, facebookId));
}

Friend CFriendListManager::getFriendItemUsingThisAppByUID(std::string_view uid) const {
    const auto isHe = [uid](const Friend& one) { return one->m_llUID.toString() == uid; };
    return friendAt(m_playing, std::ranges::find_if(m_playing, isHe));
}

void CFriendListManager::DeleteFriendItemUsingThisAppByUID(std::string_view facebookId) {
    // The key is a Facebook id, not the m_llUID by which getFriendItemUsingThisAppByUID()
    // searches.
    removeFriend(m_playing, facebookId);
}

void CFriendListManager::sortFriendListUseThisAppByTotalMoney() {
    // The richest come first; friends with equal chips keep their order.
    std::ranges::stable_sort(
        m_playing, [](const Friend& one, const Friend& other) { return one->m_llTotalMoney > other->m_llTotalMoney; });
}

void CFriendListManager::addInvitable(const std::vector<SFriendInfo>& people) {
    // Each person is copied into an entry of its own, so the list doesn't depend on the sender's
    // vector.
    for (const SFriendInfo& person : people) addFriendItemNotUseThisApp(std::make_shared<SFriendInfo>(person));
}

Friend CFriendListManager::getFriendItemNotUsingThisAppByFBId(std::string_view facebookId) const {
    return friendAt(m_invitable, placeOf(m_invitable, facebookId));
}

void CFriendListManager::ReceiveFriendItemNotUse(std::string_view facebookId) {
    if (const Friend person = getFriendItemNotUsingThisAppByFBId(facebookId)) person->m_bGiftRevecived = true;
}

void CFriendListManager::DeleteFriendItemNotUse(std::string_view facebookId) {
    removeFriend(m_invitable, facebookId);
}

void CFriendListManager::FilteringFriendItemNotUse() {
    const std::int64_t longEnoughAgo = std::int64_t{secondsSince1970()} - INVITEANDSENDGIFT_LIMITETIME;
    // Drops whoever was invited less than the limit ago. With a limit of 100 seconds, an
    // invitation 99 seconds old removes the person and one 100 seconds old doesn't.
    std::erase_if(m_invitable, [=](const Friend& one) { return one->m_iLastDateSentInvateFriend > longEnoughAgo; });
}

void CFriendListManager::clearFriendList() {
    m_playing.clear();
    m_invitable.clear();
}

void CFriendListManager::resetSentTimeOfFriendInfo(const Friend& person, int kind) {
    // Invitations and gifts have separate dates, so one doesn't hold up the other. A null person
    // or another kind changes nothing.
    if (person && kind == KIND_INVITE) person->m_iLastDateSentInvateFriend = secondsSince1970();
    if (person && kind == KIND_GIFT) person->m_iLastDateSentSendGift = secondsSince1970();
}

void CFriendListManager::resetSentTime(std::string_view facebookId, int kind) {
    const bool invited = kind == KIND_INVITE;
    // The kind chooses the list: people to invite are in m_invitable, receivers of gifts in
    // m_playing. An unknown kind searches the latter too, but the next check stops it.
    const Friend person =
        invited ? getFriendItemNotUsingThisAppByFBId(facebookId) : getFriendItemUsingThisAppByFBId(facebookId);
    if (!person || (!invited && kind != KIND_GIFT)) return;
    resetSentTimeOfFriendInfo(person, kind);
    debug("LOG2", invited ? "Set Sent Time of invite friend : " : "Set Sent Time of Send Gift : ", secondsSince1970());
}

bool CFriendListManager::bHasGameTaggedList(std::string_view uid) {
    const auto place = std::ranges::find_if(m_asking, [uid](const GDS::Tessaro::ReverseTaggedUserInfo& tag) {
        return tag.gameUser.basicGameInfo.userId.userKey.uid.toString() == uid;
    });
    if (place == m_asking.end()) return false;
    // A hit is used up: asking again for the same uid gives false, unless he stands in the list
    // twice.
    m_asking.erase(place);
    return true;
}

void CFriendListManager::disopse() {
    clearFriendList();
    m_buddies.clear();
    m_asked.clear();
    m_asking.clear();
}

}  // namespace marovell
