#pragma once

#include "core/records/SPaymentInfo.h"
#include "state/Season.h"
#include "store/rows/ProductRow.h"

namespace marovell {

// A row of the store: a pack of chips or a ticket, with its price on a button. In a season it wears that season's
// badges, and shows what the product cost or gave before the sale.
class CStoreListItem : public ProductRow {
public:
    struct Entry {
        SPaymentInfo info;
        Season season = Season::none;
    };

    // What it calls back with.
    struct Order {
        SPaymentInfo info;
        Point corner;  // of the button, on the stage
    };

    CStoreListItem();

    void refresh(const Entry& entry);

private:
    struct Decoration;
    static const Decoration& decorationOf(Season season);

    void showChips(const Decoration& sale);
    void setPromotionCoin(const Decoration& sale);
    void showBonusRate(const Decoration& sale);
    void setPromotionTicket(const Decoration& sale);
    void showPrice(bool isLarge, bool showsOldPrice);
    bool isCheaper() const { return m_oInfo.gs_nRealMoney != m_oInfo.gs_nBaseRealMoney; }

    SPaymentInfo m_oInfo;
};

}  // namespace marovell
