#include "store/CTicketInventoryView.h"

#include "core/SFacadeMessage.h"
#include "state/CInventoryManager.h"
#include "state/bodies/StoreTab.h"

namespace marovell {

CTicketInventoryView::CTicketInventoryView()
    : Popup("ticketinvendata"),
      m_oList(std::make_shared<List>(SRollView{.width = 848,
                                               .height = 465,
                                               .itemWidth = 848,
                                               .itemHeight = 90,
                                               .iBufferNum = 5,
                                               .bStickTouch = true,
                                               .strSkinId = "BlackJack_Popup_Scroll_Bar_btn"})) {
    m_oList->gs_callBack({*this, [this](Body choice) { onChoice(*choice.as<CTicketListItem::Choice>()); }});
    get<Container>("oListContainer").add(m_oList);
}

void CTicketInventoryView::refresh() {
    CInventoryManager& inventory = CInventoryManager::getInstance();
    for (STicketInfo& ticket : inventory.gs_vRoundTicketList()) {
        const auto owned = inventory.gs_oHashTicektList().find(ticket.gs_strProductName);
        ticket.gs_ihasTicketNum = owned == inventory.gs_oHashTicektList().end() ? 0 : int(owned->second.nCurCnt);
    }
    m_oList->setDataprovide(inventory.gs_vRoundTicketList());
}

void CTicketInventoryView::onChoice(const CTicketListItem::Choice& choice) {
    if (choice.type == CTicketListItem::Choice::join) {
        sendNotification(SFacadeMessage::TICKET_SHOW_LOBBY, int(choice.idx));
    } else {
        sendNotification(SFacadeMessage::DIALOG_SHOW_STOREVIEW, int(StoreTab::TAB_TYPE_TICKET));
    }
    close();
}

}  // namespace marovell
