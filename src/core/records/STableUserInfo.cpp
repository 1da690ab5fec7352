/*
 * Fills the record of a seated player from the server's message and resets it.
 */
#include "core/records/STableUserInfo.h"

namespace marovell {

void STableUserInfo::setData(const Hurn::HostManager::TableUserInfo& user) {
    m_iPosition = user.position;
    m_iAccountSite = user.accountSite;
    m_iTableCnt = user.tableCnt;
    m_llAccountUid = user.accountUid.gs_strNumber();
    m_strFbId = user.fbId;
    m_strUserId = user.userId;
    m_llTableMoney = user.tableMoney.gs_strNumber();
}

void STableUserInfo::clear() {
    // Whatever is not copied from here falls back to its default, so the seat becomes 0 as well.
    STableUserInfo kept;
    kept.m_iAccountSite = m_iAccountSite;
    *this = kept;
}

}  // namespace marovell
