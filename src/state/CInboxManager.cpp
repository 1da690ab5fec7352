/*
 * Turns what the social network and the platform server deliver into SMessageInfo records, so that
 * gifts, coins, notices and buddy requests have one form. Each source has its own list, which is
 * rebuilt whole, except that league prizes are appended to the operator's notices and so have to
 * be set after them. The ids of gifts and coins that were dealt with go into one set, and gifts
 * found in it are left out when their list is next built. A change of account empties the lists
 * but not that set.
 */
#include "state/CInboxManager.h"

#include <algorithm>
#include <cstdio>

#include "GDS/Tessaro/InboxTournamentResultNoti.h"
#include "GDS/Tessaro/ReverseTaggedUserInfo.h"
#include "GDS/Tessaro/SendCoinInfo.h"
#include "GDS/Tessaro/UserInboxMessageInfo.h"
#include "base/TextParts.h"
#include "core/CCurrencyFormatter.h"
#include "core/WebAnswer.h"
#include "core/time/CTimeManager.h"
#include "resources/text/LocalizedText.h"
#include "startup/social/CFBAPI.h"
#include "state/CFriendListManager.h"
#include "state/PlayerFacts.h"

namespace marovell {
namespace {

using Messages = CInboxManager::Messages;

constexpr int houseAvatar = 21;
constexpr int leaguePrizeText = 280, ranksWithText = 5;  // the text of a rank follows by as many numbers

SMessageInfo& addMessage(Messages& messages) {
    return *messages.emplace_back(std::make_shared<SMessageInfo>());
}

// Gives a notice its data in the JSON form that gifts have, here {"type":102}, and the same avatar
// number whoever sent it.
SMessageInfo& addNotice(Messages& messages) {
    SMessageInfo& notice = addMessage(messages);
    notice.m_strData = "{\"type\":" + std::to_string(CInboxManager::Admin) + "}";
    notice.m_iAvataid = houseAvatar;
    return notice;
}

// The key says which field identifies a record, so one helper serves lists that go by request id
// and removals that go by game id. An id that isn't there changes nothing.
void removeMessage(Messages& messages, std::string_view id, std::string SMessageInfo::* key) {
    if (const auto place = std::ranges::find(messages, id, key); place != messages.end()) messages.erase(place);
}

// The time counts to the minute, and in UTC whichever zone it names. One that can't be read is not over.
bool hasExpired(const std::string& createdTime) {
    using namespace std::chrono;
    unsigned y = 0, m = 0, d = 0, hour = 0, minute = 0;
    // All five numbers have to be read, otherwise the gift is kept. Seconds and zone are left
    // unread: a gift made at 10:30:45 counts from 10:30 and is over at 10:30 seven days later,
    // 604800 seconds on.
    if (std::sscanf(createdTime.c_str(), "%4u-%2u-%2uT%2u:%2u", &y, &m, &d, &hour, &minute) != 5) return false;
    const year_month_day date{year(int(y)), month(m), day(d)};
    if (!date.ok()) return false;
    const auto created = sys_days(date).time_since_epoch() + hours(hour) + minutes(minute);
    const auto age = CTimeManager::getInstance().getCurrentUTCTime() - created;
    return age >= seconds(CFriendListManager::SENDGIFTEXPIRATION_LIMITETIME);
}

// Keys are such as "gift_", "gift_ticket", "top100_50" and "top100_1_ticket_las".
void readReward(const std::string& key, SMessageInfo& notice) {
    const std::vector<std::string> parts = partsOf(key);
    if (parts.size() < 2) return;
    if (parts[1].empty()) {
        notice.m_iRewardType = CInboxManager::REWARD_CHIPS;
    } else if (parts[1] == "avatar") {
        notice.m_iRewardType = CInboxManager::REWARD_AVATAR;
    } else if (parts[1] == "ticket") {
        notice.m_iRewardType = CInboxManager::REWARD_TICKET;
    } else {
        // For "top100_50" the rank becomes 50 and the reward type stays as it was, for there are
        // two parts and not four. "top100_1_ticket_las" gives rank 1, a ticket, and "las" as its
        // name.
        if (parts[0] == "top100") notice.m_iTop100Rank = numberOrZero(parts[1]);
        if (parts.size() != 4 || key.find("ticket", 1) == std::string::npos) return;
        notice.m_strTicketName = parts[3];
        notice.m_iRewardType = CInboxManager::REWARD_TICKET;
    }
}

// Rank 3 gets text 280, then text 283, then the prize; rank 6 has no text of its own and gets 280
// and the prize.
std::string leaguePrizeMessage(int rank, const std::string& prize) {
    std::string message = localized(leaguePrizeText);
    if (rank >= 1 && rank <= ranksWithText) message += localized(leaguePrizeText + rank);
    return message + CCurrencyFormatter::getInstance().NumberEllipsisByString(prize);
}

}  // namespace

CInboxManager::CInboxManager() {
    const auto forget = [this] {
        clearGifts();
        m_vAdminMessageList.clear();
        m_vFriendMessageList.clear();
        m_iListDateSendGift.clear();
        m_vCurrentListSendFbidList.clear();
    };
    whenAccountChanges({*this, forget});
}

void CInboxManager::setMessageList(const std::vector<SAppRequest>& requests) {
    m_vMessageList.clear();
    m_vCurrentListSendFbidList.clear();
    for (const SAppRequest& request : requests) {
        // The second text is what JavaScript makes of an object that is turned into a string
        // without being serialised. Nothing can be read from it, so the request is deleted at the
        // network.
        if (request.strFromId.empty() || request.strData == "[object Object]") {
            CFBAPI::getInstance()->deleteAppRequest(request.id);
            continue;
        }
        const WebAnswer data(request.strData);
        const int kind = data.integer("type");
        // Invitations and unreadable data are passed over but not deleted at the network. Only
        // gifts are checked for their age below; other types are listed however old they are.
        if (!data.isJson() || data.isNull() || kind == CFriendListManager::KIND_INVITE) continue;
        if (isDeletedMessage(request.id)) continue;
        if (kind == CFriendListManager::KIND_GIFT && hasExpired(request.strCreatedTime)) {
            CFBAPI::getInstance()->deleteAppRequest(request.id);
            continue;
        }
        SMessageInfo& gift = addMessage(m_vMessageList);
        gift.m_strMessage = request.strMessage;
        gift.m_strRequestId = request.id;
        gift.m_strSendFBID = request.strFromId;
        gift.m_strData = request.strData;
        gift.m_strCreatedTime = request.strCreatedTime;
    }
}

void CInboxManager::deleteMessage(std::string_view requestId) {
    // emplace yields the entry whether the id is new or was there before, so an id may be deleted
    // twice. It is kept even when no such gift is listed, which also bars one that arrives later.
    const std::string& id = *m_aRequestIdOfDeleteMessage.emplace(requestId).first;
    removeMessage(m_vMessageList, id, &SMessageInfo::m_strRequestId);
}

// To be asked before deleteMessage: afterwards the record is gone and the result is empty.
std::optional<std::string> CInboxManager::getSenderFBID(std::string_view requestId) const {
    const auto gift = std::ranges::find(m_vMessageList, requestId, &SMessageInfo::m_strRequestId);
    if (gift == m_vMessageList.end()) return {};
    return (*gift)->m_strSendFBID;
}

void CInboxManager::setLastDateSentSendGiftList(std::vector<std::string> facebookIds) {
    m_iListDateSendGift = std::move(facebookIds);
}

bool CInboxManager::getInboxSentSendGiftId(std::string_view facebookId) const {
    return std::ranges::count(m_iListDateSendGift, facebookId) > 0;
}

void CInboxManager::setCoinList(const std::vector<GDS::Tessaro::SendCoinInfo>& coins) {
    m_vCoinMessageList.clear();
    for (const auto& coin : coins) {
        SMessageInfo& message = addMessage(m_vCoinMessageList);
        message.m_strMessage = "sendcoin";
        message.m_strData = "coin";
        message.m_strRequestId = coin.sendCoinRequestKey.toString();
        message.m_strSendFBID = coin.senderUserId.fbid;
        message.m_strSendName = coin.senderUserId.name;
        message.m_strCreatedTime = coin.regDate.toString();
        message.m_sendMoney = coin.sendMoney.toString();
    }
}

void CInboxManager::deleteCoinMessage(std::string_view requestId) {
    const std::string& id = *m_aRequestIdOfDeleteMessage.emplace(requestId).first;
    removeMessage(m_vCoinMessageList, id, &SMessageInfo::m_strRequestId);
}

// Empties the league's prizes too, since they share this list; setLeagueNotice has to follow to
// bring them back.
void CInboxManager::setAdminNotice(const std::vector<GDS::Tessaro::UserInboxMessageInfo>& notices) {
    m_vAdminMessageList.clear();
    for (const auto& sent : notices) {
        SMessageInfo& notice = addNotice(m_vAdminMessageList);
        notice.m_strMessage = sent.message;
        notice.m_strRequestId = sent.messageUid.toString();
        notice.m_strSendFBID = sent.senderUserId.fbid;
        notice.m_strName = sent.senderUserId.name;
        notice.m_strCreatedTime = sent.expireDate.toString();
        readReward(sent.messageKey, notice);
    }
}

// Appends without clearing, so a second call with the same results lists them twice. These notices
// get no request id: DeleteLeagueMessage finds them by their game's id.
void CInboxManager::setLeagueNotice(const std::vector<GDS::Tessaro::InboxTournamentResultNoti>& results) {
    for (const auto& result : results) {
        if (result.prizeMoney == Int64(0)) continue;
        SMessageInfo& notice = addNotice(m_vAdminMessageList);
        notice.m_sendMoney = result.prizeMoney.toString();
        // Reads the prize from the notice, so that field has to be filled in first.
        notice.m_strMessage = leaguePrizeMessage(result.rank, notice.m_sendMoney);
        notice.m_iRewardType = REWARD_CHIPS;
        notice.m_strGameId = result.gameUid.toString();
        notice.m_iLeagueRank = std::uint32_t(result.rank);
        notice.m_iLeagueType = std::uint32_t(result.tournamentNo);
    }
}

void CInboxManager::deleteMineAdminMessage(std::string_view requestId) {
    removeMessage(m_vAdminMessageList, requestId, &SMessageInfo::m_strRequestId);
}

void CInboxManager::DeleteLeagueMessage(std::string_view gameId) {
    removeMessage(m_vAdminMessageList, gameId, &SMessageInfo::m_strGameId);
}

void CInboxManager::setFriendList(const std::vector<GDS::Tessaro::ReverseTaggedUserInfo>& users) {
    m_vFriendMessageList.clear();
    for (const auto& tag : users) {
        const auto& user = tag.gameUser.basicGameInfo;
        SMessageInfo& request = addMessage(m_vFriendMessageList);
        request.m_strMessage = request.m_strData = "friend";
        // The user's uid serves as the request id, which is why deleteFriendList takes a uid.
        request.m_strRequestId = user.userId.userKey.uid.toString();
        request.m_strSendFBID = user.userId.fbid;
        request.m_iAccountSite = user.userId.accountSite;
        request.m_strCreatedTime = std::to_string(user.regDate);
    }
}

void CInboxManager::deleteFriendList(std::string_view uid) {
    removeMessage(m_vFriendMessageList, uid, &SMessageInfo::m_strRequestId);
}

std::size_t CInboxManager::messageCount() const {
    return m_vMessageList.size() + m_vCoinMessageList.size() + m_vAdminMessageList.size() + m_vFriendMessageList.size();
}

void CInboxManager::clearGifts() {
    m_vMessageList.clear();
    m_vCoinMessageList.clear();
}

}  // namespace marovell
