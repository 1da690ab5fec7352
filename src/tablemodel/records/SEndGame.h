#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "Blackjack/Room/Forward.h"
#include "FBCommon/Room/Forward.h"
#include "base/BigInt.h"
#include "tablemodel/SBlackjackDefine.h"

namespace marovell {

// How one player's bet on one hand has ended.
struct SEndGamePlayerInfo {
    std::string gs_strPlayerId;
    std::uint32_t gs_uiBetPlayerSeatId = 0;  // where he sits
    std::uint32_t gs_uiBetSeatId = 0;        // where the bet lies
    std::uint32_t gs_uiHandsId = 0;
    std::uint32_t gs_uiGameResult = 0;  // SBlackjackDefine::RESULT_...
    int gs_iRanking = 0;                // the hand's total
    BigInt gs_llInitBetMoney;
    BigInt gs_llPairBetMoney;
    BigInt gs_llInsuranceBetMoney;
    BigInt gs_llMoreBetMoney;  // added after the deal
    BigInt gs_llChangedMoney;
    BigInt gs_llPairBetResultMoney;
    std::vector<std::uint32_t> gs_vCardId;

    bool isWon() const { return gs_uiGameResult == SBlackjackDefine::RESULT_WIN; }
    bool isLost() const { return gs_uiGameResult == SBlackjackDefine::RESULT_LOSE; }
};

// What a player has won of the table's jackpot.
struct SEndGameFBPlayerInfo {
    std::string gs_strPlayerId;
    BigInt gs_llTableJackpotMoney;

    void clear() { *this = {}; }
};

// The end of a game of blackjack.
struct SEndGame {
    int gs_iDealerRanking = 0;
    std::vector<SEndGamePlayerInfo> gs_vEndGamePlayerInfo;
    std::vector<SEndGameFBPlayerInfo> gs_vEndGameFBPlayerInfo;
    std::vector<std::uint32_t> gs_vDealerCardId;

    void SetDealerCardId(const std::vector<std::uint32_t>& cards) { gs_vDealerCardId = cards; }
    void SetEndGamePlayerInfo(const std::vector<Blackjack::Room::EndGamePlayerInfo_>& results);

    // Adds to the list; a player's later amount replaces his earlier one.
    void SetEndGameFBPlayerInfo(const std::vector<FBCommon::Room::EndGamePlayerInfo_>& jackpots);
    void clear() { *this = {}; }
};

}  // namespace marovell
