#pragma once

#include "store/rows/CTicketListItem.h"
#include "ui/scroll/CVRollingList.h"
#include "widgets/Popup.h"

namespace marovell {

// The tickets that the player holds, a row for each city. A row leads to that city's lobby or to the store. It asks the
// server nothing: whoever opens it has fetched the inventory.
class CTicketInventoryView : public Popup {
public:
    CTicketInventoryView();

    void refresh() override;

private:
    using List = CVRollingList<CTicketListItem, STicketInfo>;

    void onChoice(const CTicketListItem::Choice& choice);

    std::shared_ptr<List> m_oList;
};

}  // namespace marovell
