#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/records/SInventoryInfo.h"
#include "core/records/STicketInfo.h"
#include "platform/World.h"

namespace marovell {

// The avatars and tickets that the player owns. The platform server's list of items is the truth: the inventory is made
// anew from each one, and in between grows by what he buys or accepts.
class CInventoryManager : public Owner {
public:
    using Tickets = std::map<std::string, SInventoryInfo, std::less<>>;  // by their products

    static CInventoryManager& getInstance() { return World::current().single<CInventoryManager>(); }

    const std::vector<SInventoryInfo>& gs_vAvataList() const { return m_vAvataList; }
    void addAvatar(SInventoryInfo oinventoryItem) { m_vAvataList.push_back(std::move(oinventoryItem)); }
    void deleteAvatar() { m_vAvataList.clear(); }
    static int getAvataItemid(std::string_view strAvataId);  // 12 for "p_avatar_default_12"
    bool ownsAvatar(int number) const;

    const Tickets& gs_oHashTicektList() const { return m_oHashTicektList; }
    void addTicket(const SInventoryInfo& oinventoryItem);  // its counts take the place of those that were known
    void deleteAllTicket() { m_oHashTicektList.clear(); }
    const SInventoryInfo* getGameTicket(std::string_view strGameid) const;
    double getHasTicketCount() const;

    // The kinds of tickets that there are, owned or not.
    std::vector<STicketInfo>& gs_vRoundTicketList() { return m_vRoundTicketList; }

private:
    friend class World;
    CInventoryManager();

    std::vector<SInventoryInfo> m_vAvataList;
    Tickets m_oHashTicektList;
    std::vector<STicketInfo> m_vRoundTicketList;
};

}  // namespace marovell
