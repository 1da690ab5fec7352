#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/BigInt.h"

namespace marovell {

namespace PokerFramework {

// A turn: who decides, and what he may do.
struct SBettingInfo {
    std::uint32_t gs_uiKey = 0;  // goes back with the decision
    std::string gs_strPlayerID;
    std::vector<int> gs_vEnableButtons;  // SBlackjackDefine::BET_...
    BigInt gs_llPotMoney;
    BigInt gs_llAbletoBetMoney;

    void SetEnableButtons(const std::vector<int>& buttons);  // and logs them
    void Clone(const SBettingInfo& other);
    void clear() { *this = {}; }
};

}  // namespace PokerFramework

// A turn at blackjack, which is about one hand.
struct SBettingInfo : PokerFramework::SBettingInfo {
    std::uint32_t gs_uiBetPlayerSeatId = 0;  // where he sits
    std::uint32_t gs_uiBetSeatId = 0;        // where the hand lies
    std::uint32_t gs_uiHandsId = 0;

    void clear() { *this = {}; }
};

}  // namespace marovell
