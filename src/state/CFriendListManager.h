#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "core/records/SFriendInfo.h"
#include "platform/World.h"

namespace marovell {

namespace GDS::Tessaro {
class ReverseTaggedUserInfo;
}

// Everybody whom the player can treat as a friend: those of the social network, and the buddies he has made in the
// game. The session fills the lists; screens share their records, and mark in them who is ticked and who was sent
// something. Where two records have the same id, the first one counts.
class CFriendListManager : public Owner {
public:
    using Friend = std::shared_ptr<SFriendInfo>;
    using Friends = std::vector<Friend>;
    using ReverseTags = std::vector<GDS::Tessaro::ReverseTaggedUserInfo>;

    // In seconds: between two invitations or gifts to one friend, and until a gift that waits for the player is gone.
    static constexpr int INVITEANDSENDGIFT_LIMITETIME = 86400, SENDGIFTEXPIRATION_LIMITETIME = 604800;

    // What is sent to a friend.
    static constexpr int KIND_INVITE = 1, KIND_GIFT = 2;

    static CFriendListManager& getInstance() { return World::current().single<CFriendListManager>(); }
    ~CFriendListManager() override;

    // Friends in the social network who play.
    Friends& gs_vFriendListUseThisApp() { return m_playing; }
    void addFriendItemUseThisApp(Friend player) { m_playing.push_back(std::move(player)); }
    Friend getFriendItemUsingThisAppByFBId(std::string_view facebookId) const;
    Friend getFriendItemUsingThisAppByUID(std::string_view uid) const;
    void DeleteFriendItemUsingThisAppByUID(std::string_view facebookId);
    void sortFriendListUseThisAppByTotalMoney();  // the richest first

    // Those who could be invited.
    Friends& gs_vFriendListNotUseThisApp() { return m_invitable; }
    void addFriendItemNotUseThisApp(Friend person) { m_invitable.push_back(std::move(person)); }
    Friend getFriendItemNotUsingThisAppByFBId(std::string_view facebookId) const;
    void ReceiveFriendItemNotUse(std::string_view facebookId);  // he has just been invited
    void FilteringFriendItemNotUse();                           // leaves out who was invited lately

    void clearFriendList();  // both of these

    // Note that something was sent now.
    static void resetSentTimeOfFriendInfo(const Friend& person, int kind);

    // Buddies, those whom the player has asked to be one, and those who have asked him.
    Friends& gs_vGameFriendListThisApp() { return m_buddies; }
    Friends& gs_vGameFriendRequestThisApp() { return m_asked; }
    ReverseTags& gs_vGameReverseFriendListThisApp() { return m_asking; }

    // Whether a user has asked the player. He is then taken out of that list.
    bool bHasGameTaggedList(std::string_view uid);

    void disopse();  // empties all lists

    // Nobody here calls these.
    void DeleteFriendItemNotUse(std::string_view facebookId);
    void resetSentTime(std::string_view facebookId, int kind);

private:
    friend class World;
    CFriendListManager();

    void addInvitable(const std::vector<SFriendInfo>& people);

    Friends m_playing, m_invitable, m_buddies, m_asked;
    ReverseTags m_asking;
};

}  // namespace marovell
