#pragma once

#include <deque>

#include "core/WaitingAnimation.h"
#include "friends/FriendActions.h"
#include "friends/inbox/InboxMessages.h"
#include "mvc/Notifier.h"
#include "session/IInboxController.h"

namespace marovell {

// The controller behind the inbox. It asks the platform server for what the player accepts and, with the answer, takes
// it out of the store, the social network and the dialog, credits it and returns gifts. It lasts as long as the shell,
// so all of this also happens when the dialog has been closed meanwhile.
class CInboxDialogMediator : public Owner, public IInboxController, Notifier {
public:
    // Does what the message's m_strEventType says.
    void onAnswer(const SMessageInfo& message);

    void onAcceptAndSendgiftBtn(const std::string& requestId, bool acceptOnly = false);
    void onClickSendCoinBtn(const std::string& requestKey);
    void OnAcceptUserInboxMessageReq(const std::string& messageUid);
    void onFriendAdd(const std::string& uid);
    void onFriendDelete(const std::string& uid);

    // A gift that is to be accepted with all the others.
    struct GiftEntry {
        bool bAccpet;  // the player has sent its sender one already
        std::string requestid;
        int istate;
        std::string strFb;  // the sender
    };

    // Asks for these gifts batch after batch while their rows leave one by one, and at the end returns a gift to each
    // sender. A batch that fails as a whole, or whose answer tells of no gifts, is the last one. Coins are accepted
    // only one by one.
    void onClickAcceptAndSendAllGiftBtn(const std::vector<GiftEntry>& gifts, const std::vector<GiftEntry>& coins = {});

    void onReceiveAcceptGiftListRes(std::uint32_t seqKey,
                                    const std::vector<GDS::Tessaro::AcceptGiftResult>& requestKeylist) override;
    void deleteMessageUsingRequestKey(const std::string& requestKey, bool tournament = false) override;
    void onAcceptAllFailed() override;
    void onReceiveAcceptCointRes(const AcceptedCoin& coin) override;
    void OnAcceptUserInboxMessageRes(const AcceptedNotice& notice) override;
    void OnAcceptSlotTournamentPrize(const VOZ::GDS::Tessaro::AcceptSlotTournamentPrize_Res& answer,
                                     bool isCounted) override;
    void onChangeFriend(const std::string& uid, bool added) override;

private:
    // A gift of "accept all" that is answered, and whose row is still there.
    struct AnsweredGift {
        std::string requestKey;
        std::string strSenderFBID;
        std::string giftMoney;
        int gifttype;
        bool fail;
    };

    void onSingleGift(const GDS::Tessaro::AcceptGiftResult& result, bool returnsGift);
    void requestBatch();
    void onBatch(const std::vector<GDS::Tessaro::AcceptGiftResult>& results);
    void onFrame();
    void process(const AnsweredGift& gift);
    void endRun();
    void onDispose() override;

    int handOver(const Hurn::UserManager::ItemInfo& item, bool isCounted);  // tells the kind of reward
    void removeRow(int type, const std::string& id, bool league = false);
    void refreshBadge();

    static constexpr std::size_t m_iMaxCount = 50;  // gifts of one batch
    std::vector<std::string> m_sendAllList;         // still to be asked for
    std::deque<AnsweredGift> m_oProccessList;
    bool m_bListEnd = false;  // the last batch is answered
    int m_oAllMotionCount = 0;
    double m_accpetAllMoney = 0;
    Friends m_arrRequestList;         // who gets a gift back
    std::shared_ptr<Owner> m_frames;  // of the run, as long as it counts them
    WaitingAnimation::Hold m_waiting;
};

}  // namespace marovell
