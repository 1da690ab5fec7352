#include "table/panels/CRoomInfoUI.h"

#include "base/CDebug.h"

namespace marovell {

void CRoomInfoUI::UpdateTableDeposit(const BigInt& amount) {
    m_llDepositMoneyTemp = amount;
    if (m_bRefreshUpdate && model().getLiveUserCount() == 0) RefreshTableDeposit();
}

void CRoomInfoUI::RefreshTableDeposit() {
    m_bRefreshUpdate = m_llDepositMoneyTemp.isZero() || m_llDepositMoneyTemp == gs_llDepositMoney();
    if (m_bRefreshUpdate) return debug("LOG1", "no new table deposit: ", m_llDepositMoneyTemp);
    gs_llDepositMoney(m_llDepositMoneyTemp);
}

}  // namespace marovell
