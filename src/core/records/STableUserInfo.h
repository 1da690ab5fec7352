#pragma once

#include <string>

#include "Hurn/HostManager/TableUserInfo.h"
#include "base/BigInt.h"

namespace marovell {

// A player who sits at a table.
struct STableUserInfo {
    int m_iPosition = 0;
    int m_iAccountSite = 0;
    int m_iTableCnt = 0;
    BigInt m_llAccountUid;
    std::string m_strFbId;
    std::string m_strUserId;
    BigInt m_llTableMoney;

    void setData(const Hurn::HostManager::TableUserInfo& user);

    // Keeps the account site.
    void clear();
};

}  // namespace marovell
