#pragma once

#include "friends/FriendActions.h"
#include "ui/scroll/CRollingItem.h"
#include "widgets/LayoutView.h"

namespace marovell {

// The row of a buddy, with his chips and where he plays; or one of the two headings around the buddies.
class CMyFriendList : public CRollingItem {
public:
    CMyFriendList() { add(m_view); }

    void refresh(const Friend& buddy);
    void setUserMoney(std::string_view amount);

private:
    void showWhereabouts(std::string_view gameId);

    const std::shared_ptr<LayoutView> m_view = std::make_shared<LayoutView>("buddyrow");
};

}  // namespace marovell
