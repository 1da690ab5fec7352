#pragma once

#include <array>

#include "friends/dialog/SendControls.h"
#include "ui/scroll/CRollingItem.h"

namespace marovell {

// The two friends of a row; the last row may lack the second.
struct SFriendListInfo {
    int iType = 0;
    Friend oFirstFriendInfo;
    Friend oSecondFriendInfo;
};

// Two friends side by side who can be sent a gift. Their pictures open their profiles.
class CFriendHalfList : public CRollingItem {
public:
    CFriendHalfList();

    void refresh(const SFriendListInfo& pair);

    // Through the social network to a friend there; a buddy gets coins from the platform server, by his user id.
    static void onSendGift(const Friend& someone, const std::string& uid = {});

private:
    std::array<std::shared_ptr<SendControls>, 2> m_halves;
};

}  // namespace marovell
