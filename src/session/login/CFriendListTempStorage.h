#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "base/BigInt.h"

namespace marovell {

struct SFriendInfo;

// One page of the player's friends in the social network, while the platform server is asked what it knows of them.
// Where two have the same id, the first one counts.
struct CFriendListTempStorage {
    using Friend = std::shared_ptr<SFriendInfo>;

    std::vector<Friend> gs_vFriendListUseThisApp;
    std::vector<Friend> gs_vFriendListNotUseThisApp;

    // Nothing for one who isn't there.
    Friend getFriendItemUsingThisAppByFBId(std::string_view facebookId) const;
    Friend getFriendItemNotUsingThisAppByFBId(std::string_view facebookId) const;
    Friend getFriendItemUsingThisAppByUID(const BigInt& uid) const;

    void DeleteFriendItemUsingThisAppByUID(std::string_view facebookId);
};

}  // namespace marovell
