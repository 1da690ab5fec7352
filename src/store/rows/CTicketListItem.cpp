/*
 * Shows how many tickets the player has for one city, and offers to join or to buy. refresh stores
 * the lobby number in m_lobby, and the join button sends it back at the tap; the buy button sends
 * none, so idx stays 0.
 */
#include "store/rows/CTicketListItem.h"

#include "display/Button.h"
#include "state/CChannelListManager.h"
#include "state/PlayerFacts.h"

namespace marovell {

CTicketListItem::CTicketListItem() : ProductRow("ticketrow") {
    m_view->onTap("join", [this] { m_oCallBack(Choice{Choice::join, m_lobby}); });
    m_view->onTap("buy", [this] { m_oCallBack(Choice{Choice::buy}); });
}

void CTicketListItem::refresh(const STicketInfo& info) {
    constexpr double dimmed = 0.3;
    const int lockLevel = CChannelListManager::GetLockLevelFromProductName(info.gs_strProductName);
    const bool isOwned = info.gs_ihasTicketNum > 0;
    m_lobby = CChannelListManager::getLobbyNum(info.gs_strProductName);
    showTicket(info.gs_strProductName, info.gs_bRoundTicektType);
    pictureIfAny("lockLevel", "JOV_Popup_Ticket_City_Lv" + std::to_string(lockLevel));
    m_view->get("ticketIcon").alpha(isOwned ? 1 : dimmed);
    m_view->write("count", std::to_string(info.gs_ihasTicketNum));
    m_view->show("buy", !isOwned);
    m_view->show("join", isOwned);
    // Reaching the lock level is enough: at lock level 10 a player of level 10 can join, one of
    // level 9 cannot.
    m_view->get<Button>("join").enabled(playerLevel() >= lockLevel);
}

}  // namespace marovell
