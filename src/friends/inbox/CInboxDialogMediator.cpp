#include "friends/inbox/CInboxDialogMediator.h"

#include "GDS/Tessaro/AcceptGiftResult.h"
#include "Hurn/UserManager/ItemInfo.h"
#include "VOZ/GDS/Tessaro/AcceptSlotTournamentPrize_Res.h"
#include "base/TextParts.h"
#include "core/CApplicationFacade.h"
#include "core/SDefineSeqKey.h"
#include "core/SFacadeMessage.h"
#include "friends/inbox/CInboxDialogView.h"
#include "session/CInboxModel.h"
#include "session/CJovModel.h"
#include "session/proxies/CJovProxy.h"
#include "startup/social/CFBAPI.h"
#include "state/CInventoryManager.h"
#include "widgets/Collecting.h"

namespace marovell {
namespace {

using GDS::Tessaro::AcceptGiftResult;
using Row = CInboxDialogAcceptGiftItem;

constexpr int framesForRow = 5;

CInboxModel& inboxModel() {
    return *CApplicationFacade::getInstance().retrieveProxy<CJovProxy>(CJovProxy::NAME)->gs_oInboxModel();
}

// Nothing while it is closed.
std::shared_ptr<CInboxDialogView> openInbox() {
    return Popup::find<CInboxDialogView>();
}

bool isGift(int giftType) {
    return giftType == MessageType::gift || giftType == 0;
}

// The social network and the inbox each keep a gift.
void forgetGift(const std::string& requestId) {
    CFBAPI::getInstance()->deleteAppRequest(requestId);
    CInboxManager::getInstance().deleteMessage(requestId);
}

Friend recordOfSender(const std::string& facebookId) {
    if (Friend known = CFriendListManager::getInstance().getFriendItemUsingThisAppByFBId(facebookId)) return known;
    const auto stranger = std::make_shared<SFriendInfo>();
    stranger->m_oFBUserInfo.emplace().gs_strUID = facebookId;
    return stranger;
}

// One to each sender, until the gifts are listed anew.
void returnGift(const std::string& facebookId) {
    auto& returned = CInboxManager::getInstance().gs_vCurrentListSendFbidList();
    if (std::ranges::count(returned, facebookId) > 0) return;
    returned.push_back(facebookId);
    CJovModel::current()->sendGift({recordOfSender(facebookId)}, MessageType::gift);
}

}  // namespace

void CInboxDialogMediator::onAnswer(const SMessageInfo& message) {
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
    if (result.giftType == MessageType::invitation) {
        forgetGift(result.fullRequestKey);
        return deleteMessageUsingRequestKey(result.fullRequestKey);
    }
    const bool returnsGift = seqKey == SDefineSeqKey::SEQKEY_ACCEPT_AND_SENDGIFT_MESSAGE_IN_INBOX;
    if (returnsGift || seqKey == SDefineSeqKey::SEQKEY_ONLYACCEPT_MESSAGE_IN_INBOX) onSingleGift(result, returnsGift);
}

void CInboxDialogMediator::onSingleGift(const AcceptGiftResult& result, bool returnsGift) {
    const auto sender = CInboxManager::getInstance().getSenderFBID(result.fullRequestKey);
    if (!sender || !isGift(result.giftType)) return;
    forgetGift(result.fullRequestKey);
    if (const auto inbox = openInbox()) {
        const std::string money = result.giftMoney.toString();
        returnsGift ? inbox->setSendAndGift(result.fullRequestKey, money, Row::SENDGIFT_COINSENTSTATE)
                    : inbox->setOnlyAcceptGift(result.fullRequestKey, money, *sender);
    }
    refreshBadge();
    if (returnsGift) returnGift(*sender);
}

void CInboxDialogMediator::deleteMessageUsingRequestKey(const std::string& requestKey, bool tournament) {
    removeRow(tournament ? MessageType::notice : MessageType::gift, requestKey, tournament);
}

// Accept all.

void CInboxDialogMediator::onClickAcceptAndSendAllGiftBtn(const std::vector<GiftEntry>& gifts,
                                                          const std::vector<GiftEntry>& /*coins*/) {
    m_sendAllList.clear();
    for (const GiftEntry& gift : gifts) m_sendAllList.push_back(gift.requestid);
    m_accpetAllMoney = 0;
    m_oProccessList.clear();
    m_bListEnd = false;
    if (m_sendAllList.empty()) return;
    m_waiting = WaitingAnimation::hold();
    requestBatch();
}

void CInboxDialogMediator::requestBatch() {
    const auto end = m_sendAllList.begin() + std::ptrdiff_t(std::min(m_iMaxCount, m_sendAllList.size()));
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
        m_oProccessList.push_back({result.fullRequestKey, sender.value_or(""), result.giftMoney.toString(),
                                   int(result.giftType), result.errorCode != 0});
    }
    if (!m_frames) {
        m_frames = std::make_shared<Owner>();
        World::current().loop().everyFrame({*m_frames, [this](Duration) { onFrame(); }});
    }
    if (results.empty() || !isGift(results.front().giftType)) m_sendAllList.clear();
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
    forgetGift(gift.requestKey);
    if (gift.fail || !isGift(gift.gifttype)) return deleteMessageUsingRequestKey(gift.requestKey);
    m_accpetAllMoney += BigInt(gift.giftMoney).toNumber();
    const std::string& sender = gift.strSenderFBID;
    const bool hasGift = sender.empty() || CInboxManager::getInstance().getInboxSentSendGiftId(sender);
    const auto isHe = [&sender](const Friend& listed) { return personOf(*listed).gs_strUID == sender; };
    if (!hasGift && std::ranges::none_of(m_arrRequestList, isHe)) m_arrRequestList.push_back(recordOfSender(sender));
    const int state = hasGift ? Row::SENDGIFT_ACCEPTEDSTATA : Row::SENDGIFT_COINSENTSTATE;
    if (const auto inbox = openInbox()) inbox->setInfoChange(gift.requestKey, gift.giftMoney, state, false);
}

void CInboxDialogMediator::endRun() {
    std::exchange(m_frames, nullptr)->dispose();
    m_waiting.reset();
    m_oAllMotionCount = 0;
    refreshBadge();
    Friends senders = std::exchange(m_arrRequestList, {});
    if (std::exchange(m_accpetAllMoney, 0) <= 0) return;
    const auto celebrate = [] {
        if (const auto inbox = openInbox()) inbox->ShowRewardPopup(CInboxDialogView::Reward::gifts);
    };
    if (senders.empty()) return celebrate();
    CJovModel::current()->sendGift(std::move(senders), MessageType::gift, {*this, celebrate});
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
    if (const auto inbox = openInbox()) inbox->setSendCoinAccept(coin.requestKey);
    refreshBadge();
}

// Notices and prizes. Nothing is pushed for them.

void CInboxDialogMediator::OnAcceptUserInboxMessageReq(const std::string& messageUid) {
    inboxModel().onAcceptUserInboxMessageReq(messageUid);
}

void CInboxDialogMediator::OnAcceptUserInboxMessageRes(const AcceptedNotice& notice) {
    int lastKind = 0;
    for (const auto& item : notice.itemList) lastKind = handOver(item, notice.isCounted);
    CInboxManager::getInstance().deleteMineAdminMessage(notice.requestKey);
    removeRow(MessageType::notice, notice.requestKey);
    if (const auto inbox = openInbox()) inbox->setSendAdminAccept(notice.requestKey, lastKind);
    sendNotification(SFacadeMessage::TYPE_EVENT_REFRESH_TICKETCOUNT);
}

int CInboxDialogMediator::handOver(const Hurn::UserManager::ItemInfo& item, bool isCounted) {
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
    if (!isCounted) credit(BigInt(item.totCnt.toString()));
    return parts.size() < 2 ? 0 : CInboxManager::REWARD_CHIPS;
}

void CInboxDialogMediator::OnAcceptSlotTournamentPrize(const VOZ::GDS::Tessaro::AcceptSlotTournamentPrize_Res& answer,
                                                       bool isCounted) {
    const std::string game = answer.gameUid.toString();
    if (!isCounted) credit(BigInt(answer.result.prizeMoney.toString()));
    if (const auto inbox = openInbox()) inbox->setSendAdminAccept({}, CInboxManager::REWARD_CHIPS);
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
    if (const auto inbox = openInbox(); added && inbox) inbox->setFriendAdd();
}

void CInboxDialogMediator::removeRow(int type, const std::string& id, bool league) {
    if (const auto inbox = openInbox()) inbox->deleteMessage(type, id, league);
    refreshBadge();
}

void CInboxDialogMediator::refreshBadge() {
    sendNotification(SFacadeMessage::MAIN_REFRESH_APPREQUEST_COUNT_IN_GNB);
}

}  // namespace marovell
