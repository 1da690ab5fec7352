#pragma once

#include "display/motion/Tween.h"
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

    // A gift was accepted: its row goes, and perhaps the reward is shown. The state is one of the row's; neither that
    // nor the amount is seen.
    void setInfoChange(std::string_view requestId, std::string_view amount, int state, bool showPopup = true);
    void setOnlyAcceptGift(std::string_view requestId, std::string_view amount, std::string_view senderFbId);
    void setSendAndGift(std::string_view requestId, std::string_view amount, int state);

    void setSendCoinAccept(std::string_view requestId);
    void setSendAdminAccept(std::string_view requestId, int rewardType = 0);  // only shows what a notice has brought
    void setFriendAdd();

    void ShowRewardPopup(Reward reward);  // for a moment, over the list

    // Nobody here calls this.
    void setSendGiftBack(std::string_view requestId, std::string_view amount);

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
