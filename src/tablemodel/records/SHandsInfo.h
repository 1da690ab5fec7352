#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "Blackjack/Room/Forward.h"
#include "base/BigInt.h"

namespace marovell {

// What one player has on a hand of a snapshot.
struct SBettingPlayerInfo {
    std::string gs_strPlayerId;
    BigInt gs_llInitBetMoney;
    BigInt gs_llPairBetMoney;
    BigInt gs_llInsuranceBetMoney;
    BigInt gs_llBlackjackResult;  // what his blackjack has won

    void clear() { *this = {}; }
};

// A hand that lies on the table when a snapshot is taken.
struct SHandsInfo {
    std::uint32_t gs_uiSeatId = 0;
    std::uint32_t gs_uiHandsId = 0;  // 1, or 2 to 4 after splits
    std::vector<std::uint32_t> gs_vCards;
    std::vector<std::uint32_t> gs_vHandRankings;  // with zeros
    std::vector<SBettingPlayerInfo> gs_vBettingPlayerInfos;

    void SetCards(const std::vector<std::uint32_t>& cards) { gs_vCards = cards; }
    void SetHandRankings(const std::vector<int>& totals) { gs_vHandRankings.assign(totals.begin(), totals.end()); }
    void SetBettingPlayerInfos(const std::vector<Blackjack::Room::BettingPlayerInfo_>& bettors);
    void clear() { *this = {}; }
};

}  // namespace marovell
