#include "session/login/CFriendListTempStorage.h"

#include <algorithm>

#include "core/records/SFriendInfo.h"

namespace marovell {
namespace {

using PageFriend = CFriendListTempStorage::Friend;

PageFriend withFacebookId(const std::vector<PageFriend>& friends, std::string_view id) {
    const auto found =
        std::ranges::find_if(friends, [id](const auto& one) { return one->m_oFBUserInfo->gs_strUID == id; });
    return found == friends.end() ? nullptr : *found;
}

}  // namespace

PageFriend CFriendListTempStorage::getFriendItemUsingThisAppByFBId(std::string_view facebookId) const {
    return withFacebookId(gs_vFriendListUseThisApp, facebookId);
}

PageFriend CFriendListTempStorage::getFriendItemNotUsingThisAppByFBId(std::string_view facebookId) const {
    return withFacebookId(gs_vFriendListNotUseThisApp, facebookId);
}

PageFriend CFriendListTempStorage::getFriendItemUsingThisAppByUID(const BigInt& uid) const {
    const auto found = std::ranges::find(gs_vFriendListUseThisApp, uid, &SFriendInfo::m_llUID);
    return found == gs_vFriendListUseThisApp.end() ? nullptr : *found;
}

void CFriendListTempStorage::DeleteFriendItemUsingThisAppByUID(std::string_view facebookId) {
    std::erase(gs_vFriendListUseThisApp, getFriendItemUsingThisAppByFBId(facebookId));
}

}  // namespace marovell
