#include "friends/dialog/FriendEntries.h"

namespace marovell {
namespace {

Friends listByRule(const Friends& friends, bool (*mayGet)(const SFriendInfo&), bool ticked) {
    Friends listed;
    for (const Friend& someone : friends) {
        const bool isDue = mayGet(*someone);
        someone->m_bSelectedFriendList = ticked && isDue;
        if (!isDue) someone->m_bGiftRevecived = true;
        if (!isDue || !isThePlayer(*someone)) listed.push_back(someone);
    }
    return listed;
}

Friend heading(bool SFriendInfo::* mark) {
    const auto record = std::make_shared<SFriendInfo>();
    (*record).*mark = true;
    return record;
}

}  // namespace

std::vector<SFriendListInfo> FriendEntries::toGift(bool ticked) {
    CFriendListManager& friends = CFriendListManager::getInstance();
    Friends listed = listByRule(friends.gs_vFriendListUseThisApp(), mayGetGift, ticked);
    for (const Friend& player : listed) player->m_bFacebookFriend = true;
    for (const Friend& buddy : friends.gs_vGameFriendListThisApp()) {
        buddy->m_bSelectedFriendList = ticked;
        buddy->m_bFacebookFriend = false;
        listed.push_back(buddy);
    }
    std::vector<SFriendListInfo> pairs;
    for (std::size_t i = 0; i < listed.size(); i += 2) {
        pairs.push_back(
            {.oFirstFriendInfo = listed[i], .oSecondFriendInfo = i + 1 < listed.size() ? listed[i + 1] : nullptr});
    }
    return pairs;
}

Friends FriendEntries::toInvite(bool ticked) {
    const auto mayBeInvited = [](const SFriendInfo& person) { return isDayOver(person.m_iLastDateSentInvateFriend); };
    Friends listed = listByRule(CFriendListManager::getInstance().gs_vFriendListNotUseThisApp(), mayBeInvited, ticked);
    for (const Friend& person : listed) {
        person->m_bInviteUser |= ticked;
        person->m_bSelectedFriendList &= !person->m_bGiftRevecived;
    }
    return listed;
}

Friends FriendEntries::betweenHeadings(const Friends& buddies) {
    if (buddies.empty()) return {};
    Friends listed{heading(&SFriendInfo::m_bOnLine)};
    std::ranges::copy_if(buddies, std::back_inserter(listed), [](const Friend& one) { return !isThePlayer(*one); });
    listed.push_back(heading(&SFriendInfo::m_bOffLine));
    return listed;
}

Friends FriendEntries::tickedOf(Friends friends) {
    std::erase_if(friends, [](const Friend& one) { return !one->m_bSelectedFriendList || isThePlayer(*one); });
    return friends;
}

}  // namespace marovell
