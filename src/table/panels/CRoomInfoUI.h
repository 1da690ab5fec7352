#pragma once

#include "table/TablePart.h"

namespace marovell {

// Keeps the table's deposit as the server reports it with each hand's results. It is shown nowhere.
class CRoomInfoUI : public TablePart {
public:
    explicit CRoomInfoUI(CBlackjackView& view) : TablePart(view) {}

    void UpdateTableDeposit(const BigInt& amount);

    // Takes the last report over. When that has nothing new, the next one is taken over as it comes, if nobody plays.
    void RefreshTableDeposit();

    Property<BigInt> gs_llDepositMoney;

private:
    BigInt m_llDepositMoneyTemp;
    bool m_bRefreshUpdate = false;
};

}  // namespace marovell
