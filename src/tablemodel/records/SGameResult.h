#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "FBCommon/Room/Forward.h"
#include "base/BigInt.h"

namespace marovell {

// How much more experience a hand of some total earns.
struct SLevelExpInfo {
    double gs_nExpAdditionalRate = 0;
    std::uint32_t gs_uiHandRanking = 0;
};

namespace ServiceFramework {

// A player's money after a game.
struct SGameResult {
    std::string gs_strPlayerId;
    std::uint32_t gs_uiSeatId = 0;
    BigInt gs_llTotalMoney;  // outside the table
    BigInt gs_llBuyinMoney;  // at the table
};

}  // namespace ServiceFramework

// The same with his score and his level.
struct SGameResult : ServiceFramework::SGameResult {
    std::uint32_t gs_uiGameCountInRoom = 0;
    std::uint32_t gs_uiWinCountInRoom = 0;
    std::uint32_t gs_uiLevelId = 0;
    BigInt gs_llNetProfitInRoom;
    BigInt gs_llMinLevelExp;
    BigInt gs_llMaxLevelExp;
    BigInt gs_llLevelExp;
    BigInt gs_llLevelUpBonusMoney;
    std::vector<SLevelExpInfo> gs_vLevelExpInfo;
    BigInt gs_llTotalMoneyInRoom;  // what a tournament's seat shows

    void SetLevelExpInfo(const std::vector<FBCommon::Room::LevelExpInfo_>& rates);
    void Clone(const SGameResult& other);  // all but the seat and the money in the room
};

// One of my results, and whether the screen has looked at its level-up.
struct SLevelUpInfo {
    SGameResult gameresultdata;
    bool bdialogshow = false;
};

}  // namespace marovell
