#pragma once

#include <memory>

#include "GDS/Tessaro/GiveGiftType/Type.h"
#include "state/CInboxManager.h"

namespace marovell {

using InboxMessage = std::shared_ptr<SMessageInfo>;

// The kinds of messages, as m_iType has them. Each kind counts its ids by itself.
struct MessageType {
    static constexpr int invitation = GDS::Tessaro::GiveGiftType::Type::InvateFriend;
    static constexpr int gift = GDS::Tessaro::GiveGiftType::Type::SendGift;
    static constexpr int coin = GDS::Tessaro::GiveGiftType::Type::SendCoin;
    static constexpr int buddyRequest = CInboxManager::FriendRequest;
    static constexpr int notice = CInboxManager::Admin;
};

// Reads the kind out of a message's data, notes it in the message and tells it.
int resolveType(SMessageInfo& message);

// Such a notice has no id but its game's.
bool isLeaguePrize(const SMessageInfo& message);

// What the inbox lists, in its order: coins, gifts that can be returned, other gifts, notices, buddy requests.
CInboxManager::Messages listedMessages();

}  // namespace marovell
