/*
 * Fills, copies and resets the record of a table. setData() takes the server's message field by
 * field and builds the player list from it, while copyData() and clear() assign the whole struct
 * and then put right what must differ. A new field is therefore carried along by copyData()
 * without further work, but setData() has to be told of it.
 */
#include "core/records/STableInfo.h"

#include <algorithm>

namespace marovell {

void STableInfo::setData(const Hurn::HostManager::TableInfo& table) {
    m_iTableOwnerAccountSite = table.tableOwnerAccountSite;
    m_iTableId = table.tableNo;
    m_iChannelCode = table.channelCode;
    m_iDealerNo = table.dealerInfo.dealerNo;
    m_iDealerColor = table.dealerInfo.dealerColor;
    m_iTablePromotionNo = table.tablePromotionNo;
    m_nTablePromotionPaymentRate = table.tablePromotionPaymentRate;
    m_iRakeBackRate = table.rakebackRate;
    m_iShowLocationFlag = table.showLocationFlag;
    m_iMaxPlayerCount = table.maxPlayerCount;
    m_iMaxViewerCount = table.maxViewerCount;
    m_iGameServerPort = table.gameServerPort;
    m_iRanking = table.ranking;
    m_iFame = table.fame;
    m_iRegDate = table.regDate;
    m_iState = table.state;
    // From here on the ranks count as present, even a rank of 0, so copyData() from this table
    // replaces those of the other.
    m_oRankInfo = {.fameRank = table.rankInfo.fameRank};
    m_llTUID = table.tuid.gs_strNumber();
    m_llTableOwnerID = table.tableOwnerUid.gs_strNumber();
    m_strTableOwnerFbId = table.tableOwnerFbId;
    m_strTableOwnerUserId = table.tableOwnerUserId;
    m_strGameId = table.gameId;
    m_strSubGameId = table.subGameId;
    m_strChannelName = table.channelName;
    m_llInitialDepositMoney = table.initialDepositMoney.gs_strNumber();
    m_llCurrentDepositMoney = table.currentDepositMoney.gs_strNumber();
    m_strDealerName = table.dealerInfo.dealerName;
    m_strLoaction = table.location;
    m_strGameServerIP = table.gameServerIP;
    m_oGameInfo.setData(table.gameInfo);

    // The same record is filled repeatedly; without this the players of the last filling would be
    // listed again.
    m_arrUserList.clear();
    for (const auto& user : table.userList.userlist) m_arrUserList.emplace_back().setData(user);
}

void STableInfo::copyData(const STableInfo& other) {
    // Has to be saved first, as the assignment overwrites the ranks along with everything else.
    const auto ownRanks = m_oRankInfo;
    *this = other;
    if (!m_oRankInfo) m_oRankInfo = ownRanks;
}

void STableInfo::clear() {
    // Begins with the defaults, so what is not copied below is reset, the player list and the ids
    // included. A new field that should survive needs a line here.
    STableInfo kept;
    kept.m_iTableOwnerAccountSite = m_iTableOwnerAccountSite;
    kept.m_strTableOwnerFbId = m_strTableOwnerFbId;
    kept.m_strTableOwnerUserId = m_strTableOwnerUserId;
    kept.m_strChannelName = m_strChannelName;
    kept.m_iRanking = m_iRanking;
    kept.m_iFame = m_iFame;
    kept.m_iRegDate = m_iRegDate;
    kept.m_iState = m_iState;
    kept.m_oRankInfo = m_oRankInfo;
    kept.m_oGameInfo = m_oGameInfo;
    *this = kept;
}

void STableInfo::removeUserInfo(const STableUserInfo& user) {
    const auto found = std::ranges::find(m_arrUserList, user.m_iPosition, &STableUserInfo::m_iPosition);
    // Only the seat is compared, and only the first match goes. With nobody in that seat the list
    // stays as it is, since erasing end() is not allowed.
    if (found != m_arrUserList.end()) m_arrUserList.erase(found);
}

}  // namespace marovell
