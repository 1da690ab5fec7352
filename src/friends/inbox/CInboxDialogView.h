#pragma once

#include "display/Tween.h"
#include "friends/inbox/CInboxDialogAcceptGiftItem.h"
#include "ui/scroll/CVRollingList.h"
#include "widgets/Popup.h"

namespace marovell {

class CInboxDialogMediator;

// The inbox: a list of all that waits for the player. It only shows. His taps go to the controller, which takes rows
// away and has a reward shown when the server has answered.
class CInboxDialogView : public Popup {
public:
    enum class Reward { chips = 1, buddy, ticket, gifts };

    explicit CInboxDialogView(CInboxDialogMediator& controller);

    void refresh() override;  // lists the messages anew, from the top

    // Takes away the row of that MessageType and id; a league's prize goes by its game.
    void deleteMessage(int type, std::string_view id, bool league = false);

    void ShowRewardPopup(Reward reward);  // for a moment, over the list

private:
    using List = CVRollingList<CInboxDialogAcceptGiftItem, InboxMessage>;

    void setMessageItemList();
    void acceptAll();
    void UpdateAllData(bool refresh);
    void fadeReward();
    void hideReward();

    CInboxDialogMediator& m_controller;  // lasts as long as the shell
    CInboxManager::Messages m_vMessageList;
    std::shared_ptr<List> m_oList;
    std::vector<std::shared_ptr<CClipEffect>> m_lights;
    Tween m_rewardEnd;  // its wait, then its fade
};

}  // namespace marovell
