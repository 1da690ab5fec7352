#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "core/records/SMessageInfo.h"
#include "platform/World.h"

namespace marovell {

struct SAppRequest;
namespace GDS::Tessaro {
class InboxTournamentResultNoti;
class ReverseTaggedUserInfo;
class SendCoinInfo;
class UserInboxMessageInfo;
}  // namespace GDS::Tessaro

// What waits in the player's inbox, in four lists whose records the inbox's rows share. Each setter fills its list
// anew, and each removal takes out the first entry that fits.
class CInboxManager : public Owner {
public:
    using Messages = std::vector<std::shared_ptr<SMessageInfo>>;

    // Types of messages beside those of gifts.
    static constexpr int FriendRequest = 101, Admin = 102;

    // What a notice brings.
    static constexpr int REWARD_CHIPS = 1, REWARD_AVATAR = 2, REWARD_TICKET = 3;

    static CInboxManager& getInstance() { return World::current().single<CInboxManager>(); }

    // Gifts that came through the social network. What is broken or has expired is deleted there, and what the player
    // has dealt with doesn't come back.
    Messages& gs_vMessageList() { return m_vMessageList; }
    void setMessageList(const std::vector<SAppRequest>& requests);
    void deleteMessage(std::string_view requestId);
    bool isDeletedMessage(std::string_view requestId) const { return m_aRequestIdOfDeleteMessage.contains(requestId); }
    std::optional<std::string> getSenderFBID(std::string_view requestId) const;

    // Who got a gift from the player lately, as the platform server knows it; and who got one back since the gifts
    // were last listed.
    void setLastDateSentSendGiftList(std::vector<std::string> facebookIds);
    bool getInboxSentSendGiftId(std::string_view facebookId) const;
    std::vector<std::string>& gs_vCurrentListSendFbidList() { return m_vCurrentListSendFbidList; }

    // Chips from other players.
    Messages& gs_vCoinMessageList() { return m_vCoinMessageList; }
    void setCoinList(const std::vector<GDS::Tessaro::SendCoinInfo>& coins);
    void deleteCoinMessage(std::string_view requestId);

    // The operator's notices, and behind them the league's prizes: these are added to the list.
    Messages& gs_vAdminMessageList() { return m_vAdminMessageList; }
    void setAdminNotice(const std::vector<GDS::Tessaro::UserInboxMessageInfo>& notices);
    void setLeagueNotice(const std::vector<GDS::Tessaro::InboxTournamentResultNoti>& results);
    void deleteMineAdminMessage(std::string_view requestId);
    void DeleteLeagueMessage(std::string_view gameId);

    // Players who want to be his buddy.
    Messages& gs_vFriendMessageList() { return m_vFriendMessageList; }
    void setFriendList(const std::vector<GDS::Tessaro::ReverseTaggedUserInfo>& users);
    void deleteFriendList(std::string_view uid);

    std::size_t messageCount() const;  // of all four lists
    void clearGifts();                 // and coins, when the player signs out

private:
    friend class World;
    CInboxManager();

    Messages m_vMessageList, m_vCoinMessageList, m_vAdminMessageList, m_vFriendMessageList;
    std::set<std::string, std::less<>> m_aRequestIdOfDeleteMessage;
    std::vector<std::string> m_iListDateSendGift, m_vCurrentListSendFbidList;
};

}  // namespace marovell
