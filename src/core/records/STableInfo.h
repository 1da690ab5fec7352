#pragma once

#include <optional>
#include <string>
#include <vector>

#include "Hurn/HostManager/TableInfo.h"
#include "base/BigInt.h"
#include "core/records/STableGameInfo.h"
#include "core/records/STableUserInfo.h"

namespace marovell {

// A game table: whose it is, who sits there, and the game server where it is played. It is a copy of what the platform
// server tells, and is filled again and again.
struct STableInfo {
    struct RankInfo {
        int fameRank = 0;
    };

    int m_iTableOwnerAccountSite = 0;
    int m_iTableId = 0;
    int m_iChannelCode = 0;
    int m_iDealerNo = 0;
    int m_iDealerColor = 0;
    int m_iTablePromotionNo = 0;
    double m_nTablePromotionPaymentRate = 0;
    int m_iRakeBackRate = 0;
    int m_iShowLocationFlag = 0;
    int m_iMaxPlayerCount = 0;
    int m_iMaxViewerCount = 0;
    int m_iGameServerPort = 0;
    int m_iRanking = 0;
    int m_iFame = 0;
    int m_iRegDate = 0;
    int m_iState = 0;
    std::optional<RankInfo> m_oRankInfo;
    BigInt m_llTUID;
    BigInt m_llTableOwnerID;
    std::string m_strTableOwnerFbId;
    std::string m_strTableOwnerUserId;
    std::string m_strGameId;
    std::string m_strSubGameId;
    std::string m_strChannelName;
    BigInt m_llInitialDepositMoney;
    BigInt m_llCurrentDepositMoney;
    std::string m_strDealerName;
    std::string m_strLoaction;
    std::vector<STableUserInfo> m_arrUserList;
    std::string m_strGameServerIP;
    STableGameInfo m_oGameInfo;

    void setData(const Hurn::HostManager::TableInfo& table);

    // Forgets which table it is, but not its owner's names, its channel's name, its fame and its statistics.
    void clear();

    // Nobody here calls these.
    void addUserInfo(const STableUserInfo& user) { m_arrUserList.push_back(user); }
    void removeUserInfo(const STableUserInfo& user);  // by the seat
    // Keeps the own ranks when the other table has none.
    void copyData(const STableInfo& other);
};

}  // namespace marovell
