#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/BigInt.h"
#include "tablemodel/records/SEndGame.h"

namespace marovell {

// What the layers below blackjack keep of the end of a game.

namespace ServiceFramework {

struct SEndGameNoti {
    bool gs_bIsAbstentionWin = false;
    bool gs_bIsLastResult = false;  // else the game has ended only for players who left it
    std::vector<std::string> gs_vWinners;

    void SetWinners(const std::vector<std::string>& winners) { gs_vWinners = winners; }
};

}  // namespace ServiceFramework

namespace PokerFramework {

// How a game of poker has ended for one player.
struct SEndGamePlayerInfo {
    std::string gs_strPlayerId;
    std::string gs_strName;
    std::uint32_t gs_uiRankCardCount = 0;
    int gs_iRanking = 0;
    std::uint32_t gs_uiSeatId = 0;
    bool gs_bFold = false;
    std::vector<std::uint32_t> gs_vCardId;
    std::vector<std::uint32_t> gs_vRankTopCards;
    std::vector<std::uint32_t> gs_vOnlyRankCards;  // those that make his ranking
    std::vector<std::uint32_t> gs_vMaidsCards;     // the best five of seven
    std::vector<std::uint32_t> gs_vNotMaidsCards;
    std::vector<std::uint32_t> gs_vJokboCards;  // as many ranking cards as the ranking has
    BigInt gs_llTotalBetMoney;
    BigInt gs_llChangedMoney;
    BigInt gs_llBonusMoney;
    BigInt gs_llDealerMoney;
    BigInt gs_llGetMoney;
    BigInt gs_llWinPotDivide;
    BigInt gs_llPlayingMoney;
    BigInt gs_llDealerMoneyOnlyLog;

    void SetCardId(const std::vector<std::uint32_t>& cards) { gs_vCardId = cards; }
    void SetRankTopCards(const std::vector<std::uint32_t>& cards) { gs_vRankTopCards = cards; }

    // In this order, after the cards: each works out the lists that follow from it.
    void SetOnlyRankCards(const std::vector<std::uint32_t>& cards);
    void SetRanking(int ranking);
};

struct SEndGameNoti : ServiceFramework::SEndGameNoti {
    std::vector<SEndGamePlayerInfo> gs_aEndGamePlayerInfo;
};

}  // namespace PokerFramework

namespace FBCommonFramework {

struct SEndGameNoti : PokerFramework::SEndGameNoti {
    std::vector<SEndGameFBPlayerInfo> gs_vEndGameFBInfo;

    void clear() { *this = {}; }
};

}  // namespace FBCommonFramework

// Blackjack adds nothing: it has SEndGame.
using SEndGameNoti = FBCommonFramework::SEndGameNoti;

}  // namespace marovell
