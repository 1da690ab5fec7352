#include "friends/inbox/CInboxDialogMediator.h"

#include "GDS/Tessaro/AcceptGiftResult.h"
#include "Hurn/UserManager/ItemInfo.h"
#include "VOZ/GDS/Tessaro/AcceptSlotTournamentPrize_Res.h"
#include "base/TextParts.h"
#include "core/CApplicationFacade.h"
#include "core/SDefineSeqKey.h"
#include "core/SFacadeMessage.h"
#include "core/WaitingAnimation.h"
#include "friends/inbox/CInboxDialogView.h"
#include "session/CInboxModel.h"
#include "session/CJovModel.h"
#include "session/CJovProxy.h"
#include "startup/social/CFBAPI.h"
#include "state/CInventoryManager.h"
#include "widgets/Collecting.h"

namespace marovell {
namespace {

using GDS::Tessaro::AcceptGiftResult;
using Reward = CInboxDialogView::Reward;

constexpr std::size_t giftsInBatch = 50;
constexpr int framesForRow = 5;

CInboxModel& inboxModel() {
    return *CApplicationFacade::getInstance().retrieveProxy<CJovProxy>(CJovProxy::NAME)->gs_oInboxModel();
}

void showReward(Reward reward) {
    if (const auto dialog = Popup::find<CInboxDialogView>()) dialog->ShowRewardPopup(reward);
}

bool isGift(const AcceptGiftResult& result) {
    return result.giftType == MessageType::gift || result.giftType == 0;
}

Friend recordOfSender(const std::string& facebookId) {
    if (Friend known = CFriendListManager::getInstance().getFriendItemUsingThisAppByFBId(facebookId)) return known;
    const auto stranger = std::make_shared<SFriendInfo>();
    stranger->m_oFBUserInfo.emplace().gs_strUID = facebookId;
    return stranger;
}

// Once each time that the gifts are listed.
void returnGift(const std::string& facebookId) {
    auto& returned = CInboxManager::getInstance().gs_vCurrentListSendFbidList();
    if (std::ranges::count(returned, facebookId) > 0) return;
    returned.push_back(facebookId);
    CJovModel::current()->sendGift({recordOfSender(facebookId)}, MessageType::gift);
}

}  // namespace

void CInboxDialogMediator::onAnswer(const SMessageInfo& message) {
    using Row = CInboxDialogAcceptGiftItem;
    const std::string &answer = message.m_strEventType, &id = message.m_strRequestId;
    if (answer == Row::ACCEPT_COIN) return onClickSendCoinBtn(id);
    if (answer == Row::ACCEPT_GIFT || answer == Row::RETURN_GIFT) {
        return onAcceptAndSendgiftBtn(id, answer == Row::ACCEPT_GIFT);
    }
    if (answer == Row::FRIEND_YES) return onFriendAdd(id);
    if (answer == Row::FRIEND_NO) return onFriendDelete(id);
    isLeaguePrize(message) ? inboxModel().SendLeaguePrizeAccept(message.m_strGameId) : OnAcceptUserInboxMessageReq(id);
}

// Gifts. The server's push adds their chips to those that are shown.

void CInboxDialogMediator::onAcceptAndSendgiftBtn(const std::string& requestId, bool acceptOnly) {
    inboxModel().sendAcceptGiftListReq({requestId}, acceptOnly
                                                        ? SDefineSeqKey::SEQKEY_ONLYACCEPT_MESSAGE_IN_INBOX
                                                        : SDefineSeqKey::SEQKEY_ACCEPT_AND_SENDGIFT_MESSAGE_IN_INBOX);
}

void CInboxDialogMediator::onReceiveAcceptGiftListRes(std::uint32_t seqKey,
                                                      const std::vector<AcceptGiftResult>& requestKeylist) {
    if (seqKey == SDefineSeqKey::SEQKEY_ACCEPT_AND_SENDGIFTALL_MESSAGE_IN_INBOX) return onBatch(requestKeylist);
    if (requestKeylist.empty()) return;
    const AcceptGiftResult& result = requestKeylist.front();
    if (result.giftType == MessageType::invitation) return removeGift(result.fullRequestKey);
    const bool returnsGift = seqKey == SDefineSeqKey::SEQKEY_ACCEPT_AND_SENDGIFT_MESSAGE_IN_INBOX;
    if (returnsGift || seqKey == SDefineSeqKey::SEQKEY_ONLYACCEPT_MESSAGE_IN_INBOX) onSingleGift(result, returnsGift);
}

void CInboxDialogMediator::onSingleGift(const AcceptGiftResult& result, bool returnsGift) {
    const auto sender = CInboxManager::getInstance().getSenderFBID(result.fullRequestKey);
    if (!sender || !isGift(result)) return;
    removeGift(result.fullRequestKey);
    showReward(Reward::chips);
    if (returnsGift) returnGift(*sender);
}

void CInboxDialogMediator::removeGift(const std::string& requestId) {
    CFBAPI::getInstance()->deleteAppRequest(requestId);
    CInboxManager::getInstance().deleteMessage(requestId);
    deleteMessageUsingRequestKey(requestId);
}

void CInboxDialogMediator::deleteMessageUsingRequestKey(const std::string& requestKey) {
    removeRow(MessageType::gift, requestKey);
}

// Accept all.

void CInboxDialogMediator::onClickAcceptAndSendAllGiftBtn(std::vector<std::string> requestIds) {
    m_sendAllList = std::move(requestIds);
    m_accpetAllMoney = 0;
    m_oProccessList.clear();
    m_bListEnd = false;
    if (!m_sendAllList.empty()) requestBatch();
}

void CInboxDialogMediator::requestBatch() {
    const auto end = m_sendAllList.begin() + std::ptrdiff_t(std::min(giftsInBatch, m_sendAllList.size()));
    std::vector<std::string> batch(m_sendAllList.begin(), end);
    m_sendAllList.erase(m_sendAllList.begin(), end);
    inboxModel().sendAcceptGiftListReq(std::move(batch), SDefineSeqKey::SEQKEY_ACCEPT_AND_SENDGIFTALL_MESSAGE_IN_INBOX);
}

void CInboxDialogMediator::onAcceptAllFailed() {
    onBatch({});
}

void CInboxDialogMediator::onBatch(const std::vector<AcceptGiftResult>& results) {
    for (const AcceptGiftResult& result : results) {
        const auto sender = CInboxManager::getInstance().getSenderFBID(result.fullRequestKey);
        m_oProccessList.push_back({result.fullRequestKey, sender.value_or(""), result.giftMoney.toNumber(),
                                   result.errorCode == 0 && isGift(result)});
    }
    if (!m_frames) {
        m_frames = std::make_shared<Owner>();
        World::current().loop().everyFrame({*m_frames, [this](Duration) { onFrame(); }});
    }
    WaitingAnimation::start();
    if (results.empty() || !isGift(results.front())) m_sendAllList.clear();
    m_bListEnd = m_sendAllList.empty();
    if (!m_bListEnd) requestBatch();
}

void CInboxDialogMediator::onFrame() {
    if (m_oProccessList.empty()) {
        if (m_bListEnd) endRun();
    } else if (++m_oAllMotionCount % framesForRow == 0) {
        const AnsweredGift oldest = m_oProccessList.front();
        m_oProccessList.pop_front();
        process(oldest);
    }
}

void CInboxDialogMediator::process(const AnsweredGift& gift) {
    removeGift(gift.requestKey);
    if (!gift.isPaid) return;
    m_accpetAllMoney += gift.giftMoney;
    const std::string& sender = gift.strSenderFBID;
    const auto isHe = [&sender](const Friend& listed) { return personOf(*listed).gs_strUID == sender; };
    if (sender.empty() || CInboxManager::getInstance().getInboxSentSendGiftId(sender)) return;
    if (std::ranges::none_of(m_arrRequestList, isHe)) m_arrRequestList.push_back(recordOfSender(sender));
}

void CInboxDialogMediator::endRun() {
    std::exchange(m_frames, nullptr)->dispose();
    WaitingAnimation::stop();
    m_oAllMotionCount = 0;
    refreshBadge();
    Friends senders = std::exchange(m_arrRequestList, {});
    if (std::exchange(m_accpetAllMoney, 0) <= 0) return;
    const Task celebrate{*this, [] { showReward(Reward::gifts); }};
    senders.empty() ? celebrate() : CJovModel::current()->sendGift(std::move(senders), MessageType::gift, celebrate);
}

void CInboxDialogMediator::onDispose() {
    if (m_frames) m_frames->dispose();
}

// Coins of buddies.

void CInboxDialogMediator::onClickSendCoinBtn(const std::string& requestKey) {
    inboxModel().onAcceptCoinReq(requestKey, SDefineSeqKey::SEQKEY_ACCEPTSENDCOIN_SHARE_MESSAGE_IN_INBOX);
}

void CInboxDialogMediator::onReceiveAcceptCointRes(const AcceptedCoin& coin) {
    CInboxManager::getInstance().deleteCoinMessage(coin.requestKey);
    removeRow(MessageType::coin, coin.requestKey);
    showReward(Reward::chips);
}

// Notices and prizes. Nothing is pushed for them.

void CInboxDialogMediator::OnAcceptUserInboxMessageReq(const std::string& messageUid) {
    inboxModel().onAcceptUserInboxMessageReq(messageUid);
}

void CInboxDialogMediator::OnAcceptUserInboxMessageRes(const AcceptedNotice& notice) {
    int lastKind = 0;
    for (const auto& item : notice.itemList) lastKind = handOver(item);
    CInboxManager::getInstance().deleteMineAdminMessage(notice.requestKey);
    removeRow(MessageType::notice, notice.requestKey);
    if (lastKind > 0) showReward(Reward(lastKind));
    sendNotification(SFacadeMessage::TYPE_EVENT_REFRESH_TICKETCOUNT);
}

void CInboxDialogMediator::OnAcceptUserInboxMessageResError(const AcceptedNotice& notice) {
    CInboxManager::getInstance().deleteMineAdminMessage(notice.requestKey);
    removeRow(MessageType::notice, notice.requestKey);
}

int CInboxDialogMediator::handOver(const Hurn::UserManager::ItemInfo& item) {
    const std::vector<std::string> parts = partsOf(item.itemId);
    const std::string kind = parts.size() < 2 ? "" : parts[1];
    SInventoryInfo owned{.strUniqItemid = item.itemUniqueNo.toString(), .strItemid = item.itemId, .iItemType = 1};
    if (kind == "avatar") {
        CInventoryManager::getInstance().addAvatar(owned);
        return CInboxManager::REWARD_AVATAR;
    }
    if (kind == "ticket") {
        owned.strItemid = CJovModel::productOfItem(item.itemId);
        owned.nCurCnt = item.curCnt.toNumber();
        owned.nTotCnt = item.totCnt.toNumber();
        CInventoryManager::getInstance().addTicket(owned);
        return CInboxManager::REWARD_TICKET;
    }
    credit(BigInt(item.totCnt.toString()));
    return parts.size() < 2 ? 0 : CInboxManager::REWARD_CHIPS;
}

void CInboxDialogMediator::OnAcceptSlotTournamentPrize(const VOZ::GDS::Tessaro::AcceptSlotTournamentPrize_Res& answer) {
    const std::string game = answer.gameUid.toString();
    credit(BigInt(answer.result.prizeMoney.toString()));
    showReward(Reward::chips);
    CInboxManager::getInstance().DeleteLeagueMessage(game);
    removeRow(MessageType::notice, game, true);
}

// Buddy requests.

void CInboxDialogMediator::onFriendAdd(const std::string& uid) {
    CJovModel::current()->OnSetTaggedReq(uid);
}

void CInboxDialogMediator::onFriendDelete(const std::string& uid) {
    CJovModel::current()->OnSetUnTaggedReq(uid);
}

void CInboxDialogMediator::onChangeFriend(const std::string& uid, bool added) {
    CInboxManager::getInstance().deleteFriendList(uid);
    removeRow(MessageType::buddyRequest, uid);
    if (added) showReward(Reward::buddy);
}

void CInboxDialogMediator::removeRow(int type, const std::string& id, bool league) {
    if (const auto dialog = Popup::find<CInboxDialogView>()) dialog->deleteMessage(type, id, league);
    refreshBadge();
}

void CInboxDialogMediator::refreshBadge() {
    sendNotification(SFacadeMessage::MAIN_REFRESH_APPREQUEST_COUNT_IN_GNB);
}

}  // namespace marovell
