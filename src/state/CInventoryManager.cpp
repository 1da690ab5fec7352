/*
 * Keeps the player's avatars in a plain list and his tickets in a map by product, so that adding a
 * ticket again renews its counts. A change of account empties both, while the kinds of round
 * tickets, set up once, remain.
 */
#include "state/CInventoryManager.h"

#include <algorithm>

#include "base/TextParts.h"
#include "state/PlayerFacts.h"

namespace marovell {

CInventoryManager::CInventoryManager() {
    for (const char* product : {"p_ticket_round_las", "p_ticket_round_syd", "p_ticket_round_mac"}) {
        STicketInfo& ticket = m_vRoundTicketList.emplace_back();
        ticket.gs_strProductName = product;
        ticket.gs_bRoundTicektType = true;
    }
    const auto forget = [this] {
        deleteAvatar();
        deleteAllTicket();
    };
    whenAccountChanges({*this, forget});
}

int CInventoryManager::getAvataItemid(std::string_view strAvataId) {
    return numberOrZero(partsOf(strAvataId).back());
}

bool CInventoryManager::ownsAvatar(int number) const {
    return std::ranges::any_of(m_vAvataList,
                               [=](const SInventoryInfo& item) { return getAvataItemid(item.strItemid) == number; });
}

void CInventoryManager::addTicket(const SInventoryInfo& oinventoryItem) {
    // A ticket that is already held keeps its record and takes only the new counts, which aren't
    // added up: 2 held and 3 reported makes 3.
    SInventoryInfo& held = m_oHashTicektList.try_emplace(oinventoryItem.strItemid, oinventoryItem).first->second;
    held.nCurCnt = oinventoryItem.nCurCnt;
    held.nTotCnt = oinventoryItem.nTotCnt;
}

// The pointer holds until deleteAllTicket; adding other tickets doesn't move the map's entries.
const SInventoryInfo* CInventoryManager::getGameTicket(std::string_view strGameid) const {
    const auto found = m_oHashTicektList.find(strGameid);
    return found == m_oHashTicektList.end() ? nullptr : &found->second;
}

double CInventoryManager::getHasTicketCount() const {
    double count = 0;
    for (const auto& [product, ticket] : m_oHashTicektList) count += ticket.nCurCnt;
    return count;
}

}  // namespace marovell
