/*
 * Works out the kind of each message from its data and joins the manager's separate lists into the
 * one that the inbox shows.
 */
#include "friends/inbox/InboxMessages.h"

#include <algorithm>

#include "core/WebAnswer.h"

namespace marovell {

// Empty data leaves the type as it was. "coin" and "friend" are plain words, and other data is
// read as an answer with a "type" number. The data stays unchanged, so calling this again gives
// the same type.
int resolveType(SMessageInfo& message) {
    const std::string& data = message.m_strData;
    if (data.empty()) return message.m_iType;
    return message.m_iType = data == "coin"     ? MessageType::coin
                             : data == "friend" ? MessageType::buddyRequest
                                                : WebAnswer(data).integer("type");
}

bool isLeaguePrize(const SMessageInfo& message) {
    return !message.m_strGameId.empty() && message.m_iLeagueRank != 0;
}

CInboxManager::Messages listedMessages() {
    CInboxManager& inbox = CInboxManager::getInstance();
    CInboxManager::Messages gifts = inbox.gs_vMessageList();
    // Works on a copy of the list, so what is dropped here stays in the store.
    std::erase_if(gifts, [](const InboxMessage& request) { return resolveType(*request) != MessageType::gift; });
    for (const InboxMessage& gift : gifts) gift->m_bAccept = inbox.getInboxSentSendGiftId(gift->m_strSendFBID);
    // Needs m_bAccept from the line above. Stable, so both halves keep their order: with A and C
    // already sent a gift, A B C D becomes B D A C.
    std::ranges::stable_partition(gifts, [](const InboxMessage& gift) { return !gift->m_bAccept; });

    CInboxManager::Messages listed;
    for (const auto* group :
         {&inbox.gs_vCoinMessageList(), &gifts, &inbox.gs_vAdminMessageList(), &inbox.gs_vFriendMessageList()}) {
        listed.insert(listed.end(), group->begin(), group->end());
    }
    for (const InboxMessage& message : listed) resolveType(*message);
    return listed;
}

}  // namespace marovell
