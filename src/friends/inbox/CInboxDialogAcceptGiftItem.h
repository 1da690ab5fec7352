#pragma once

#include "friends/inbox/InboxMessages.h"
#include "ui/scroll/CRollingItem.h"
#include "widgets/LayoutView.h"

namespace marovell {

// A row of the inbox: who has sent something, what it is, and the buttons that suit it. A tap writes the player's
// answer into the message's m_strEventType and hands the message to the list's callback.
class CInboxDialogAcceptGiftItem : public CRollingItem {
public:
    static constexpr std::string_view ACCEPT_GIFT = "sendgift_accept", ACCEPT_COIN = "sendcoin_accept",
                                      ACCEPT_NOTICE = "adminmine_accept", RETURN_GIFT = "sendgift_acceptAndSendgift",
                                      FRIEND_YES = "friend_yes", FRIEND_NO = "friend_no";

    // The only state in which a gift shows its text and its button.
    static constexpr int SENDGIFT_NORMALSTATE = 0;

    CInboxDialogAcceptGiftItem();

    void refresh(const InboxMessage& info);

private:
    void accept();
    void answer(std::string_view eventType);

    const std::shared_ptr<LayoutView> m_view = std::make_shared<LayoutView>("inboxrow");
    InboxMessage m_oInfo;
};

}  // namespace marovell
