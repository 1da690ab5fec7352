#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace marovell {

// An entry of the inbox: a gift, a coin, a friend request, or news of the game.
struct SMessageInfo {
    static constexpr int STATESENDGIFT = 0, STATEGIFTBACK = 1, STATECOIN = 2;

    std::string m_strMessage;  // "friend" and "sendcoin" for such entries
    std::string m_strRequestId;
    std::string m_strSendFBID;
    std::string m_strData;  // JSON with a "type", "friend" or "coin"
    std::string m_strName;
    std::string m_strCreatedTime;
    int m_iAvataid = 0;
    int m_iAccountSite = 0;
    int m_iState = STATESENDGIFT;
    int m_iType = 0;
    std::string m_strGameId;
    bool m_bAccept = true;
    std::string m_sendMoney;
    std::string m_strSendFBid;
    std::string m_strSendCoinMsg;
    int m_iRewardType = 0;  // 1 chips, 2 avatar, 3 ticket
    std::string m_strSendName;
    int m_iTop100Rank = 0;
    std::uint32_t m_iLeagueRank = 0;
    std::uint32_t m_iLeagueType = 0;
    std::string m_strTicketName;
    std::string m_strEventType;                   // what the player answered
    std::vector<SMessageInfo> m_oExpirationList;  // what an entry for several stands for
};

}  // namespace marovell
