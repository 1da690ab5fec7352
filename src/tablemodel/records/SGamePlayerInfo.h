#pragma once

#include <cstdint>
#include <string>

#include "base/BigInt.h"

namespace marovell {

// What a snapshot of the room tells of a player's account and of his stay.
struct SGamePlayerInfo {
    std::string gs_strPlayerID;
    std::string gs_strName;
    std::string gs_strFBId;
    std::uint32_t gs_uiLevelId = 0;
    std::uint32_t gs_uiAccountSite = 0;
    std::uint32_t gs_uiGameCountInRoom = 0;
    std::uint32_t gs_uiWinCountInRoom = 0;
    bool gs_bInitBettingCompleted = false;  // he has pressed Deal
    std::uint32_t gs_uiUserTableCount = 0;
    std::string gs_strAvatarId;
    double gs_nRMWinCnt = 0;
    int gs_uiLeagueGroup = 0;
    int gs_iNetworkPing = 0;
    BigInt gs_llNetProfitInRoom;
};

}  // namespace marovell
