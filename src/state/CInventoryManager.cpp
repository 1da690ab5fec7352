#include "state/CInventoryManager.h"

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

int CInventoryManager::getAvataItemid(std::string_view product) {
    return numberOrZero(partsOf(product).back());
}

void CInventoryManager::addTicket(const SInventoryInfo& ticket) {
    SInventoryInfo& held = m_oHashTicektList.try_emplace(ticket.strItemid, ticket).first->second;
    held.nCurCnt = ticket.nCurCnt;
    held.nTotCnt = ticket.nTotCnt;
}

const SInventoryInfo* CInventoryManager::getGameTicket(std::string_view product) const {
    const auto found = m_oHashTicektList.find(product);
    return found == m_oHashTicektList.end() ? nullptr : &found->second;
}

double CInventoryManager::getHasTicketCount() const {
    double count = 0;
    for (const auto& [product, ticket] : m_oHashTicektList) count += ticket.nCurCnt;
    return count;
}

}  // namespace marovell
