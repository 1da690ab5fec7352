#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "base/BigInt.h"
#include "tablemodel/records/SMainBetInfo.h"

namespace marovell {

// Somebody in the room of a table, seated or watching. Each layer of the model adds what its messages tell of him.
// `clear` forgets him, and `reset` what he had in the last game.

namespace ServiceFramework {

struct SPlayerInfo {
    std::uint32_t gs_uiSeatId = 0;  // 0 without a seat
    std::uint32_t gs_uiGameCount = 0;
    std::string gs_strPlayerID;
    std::string gs_strNick;
    bool gs_bIsAlive = false;   // takes part in this hand
    bool gs_bIsPlayer = false;  // holds a seat
    std::uint32_t gs_uiLevel = 1;
    int gs_iAvatarId = 0;  // 0 is the picture of his account
    double gs_nRoundWinCnt = 0;
    std::string gs_strName;  // as it is shown
    double gs_nBettingGauge = 0;
    int gs_uiLeagueGroup = 0;
    int gs_iNetworkPing = 0;
    bool gs_bIsEndGameNotiReceive = false;
    BigInt gs_llTotalMoney;              // outside the table
    BigInt gs_llPlayingMoney;            // at the table: what his seat shows
    BigInt gs_llRoundMoneyOnly;          // at the table when the game began
    BigInt gs_llGameResultToTotalMoney;  // both together, after his last result

    // These four tell the log.
    void SetAlive(bool alive);
    void SetPlayer(bool seated);
    void SetTotalMoney(const BigInt& money);
    void SetPlayingMoney(const BigInt& money);

    void SitOut();  // he neither plays nor holds a seat
    void SetLevel(std::uint32_t level) { gs_uiLevel = level == 0 ? 1 : level; }
    void SetAvatar(std::string_view number);  // 0 for a text that is no number
    void reset();
};

}  // namespace ServiceFramework

namespace PokerFramework {

struct SPlayerInfo : ServiceFramework::SPlayerInfo {
    int gs_iPrevBetButton = 0;
    int gs_iCurBetButton = 0;
    BigInt gs_llTotalBetMoney;
    BigInt gs_llPrevBetMoney;
    BigInt gs_llBlindBetMoney;
    std::vector<std::uint32_t> gs_vCardTakeList;
    int gs_iHandRanking = 0;
    std::vector<std::uint32_t> gs_vRankTopCards;
    std::vector<std::uint32_t> gs_vOnlyRankCards;
    std::uint32_t gs_uiSelectedCardId = 0;
    std::uint32_t gs_uiDropCardId = 0;

    void SetCardTakeList(const std::vector<std::uint32_t>& cards) { gs_vCardTakeList = cards; }
    void reset();
};

}  // namespace PokerFramework

namespace FBCommonFramework {

struct SPlayerInfo : PokerFramework::SPlayerInfo {
    std::string gs_strFBId;
    std::uint32_t gs_uiAccountSite = 0;
    std::uint32_t gs_uiUserTableCount = 0;  // his private tables
};

}  // namespace FBCommonFramework

struct SPlayerInfo : FBCommonFramework::SPlayerInfo {
    double gs_nTodayMoney = 0;
    int gs_iSex = 0;
    int gs_iSitDownNumber = 0;
    int gs_iRoomId = 0;
    std::string gs_strGameId;
    BigInt gs_llAccumulateMoney;
    BigInt gs_llBettingMoney;
    BigInt gs_llPairBetMoney;
    std::vector<SMainBetInfo> gs_vMainBetInfo;

    void clear();  // keeps his gauge and his ping
    void reset();
};

}  // namespace marovell
