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

    // Of a message. A gift shows its text and its button only in the first, in which the inbox keeps all that it lists.
    enum State {
        SENDGIFT_NORMALSTATE,
        SENDGIFT_GIFTBACKSTATE,
        SENDGIFT_COINSENTSTATE,
        SENDGIFT_EXPIRATIONSTATE,
        SENDADMIN_ACCPETEDSTATE,
        SENDCOIN_ACCPETEDSTATE,
        SENDGIFT_ACCEPTEDSTATA,
        SENDSECRETKEY_ACCPTEDSTATE,
        USERINBOX_MESSAGE_USE,
        SENDCOIN_FREESPIN_SENDGIFTBACK,
        SENDCOIN_FREESPIN_ACCEPTED,
    };

    CInboxDialogAcceptGiftItem();

    void refresh(const InboxMessage& info);

private:
    void accept();
    void answer(std::string_view eventType);

    const std::shared_ptr<LayoutView> m_view = std::make_shared<LayoutView>("inboxrow");
    InboxMessage m_oInfo;
};

}  // namespace marovell
