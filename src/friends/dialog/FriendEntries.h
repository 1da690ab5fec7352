#pragma once

#include "friends/dialog/CFriendHalfList.h"

namespace marovell {

// What the tabs of the friends dialog list. Making a list marks in the friends' records who has been sent something
// lately, and ticks all the others or nobody.
struct FriendEntries {
    // Friends who play, then the buddies.
    static std::vector<SFriendListInfo> toGift(bool ticked);
    static Friends toInvite(bool ticked);

    static Friends betweenHeadings(const Friends& buddies);
    static Friends tickedOf(Friends friends);
};

}  // namespace marovell
