#pragma once

#include <cstdint>
#include <string_view>

#include "platform/Loop.h"

namespace marovell {

// The codes of a blackjack table, on which game server, model and screen agree.
struct SBlackjackDefine {
    // clang-format off
    // Seats count from 1. The number behind the last stands for all seats at once.
    static constexpr std::uint32_t
        MAX_BJPLYAERCOUNT = 5,
        ALL_SEATS         = MAX_BJPLYAERCOUNT + 1,
        DEALER_SEAT       = 99,  // as the seat whose turn it is
        TABLE_3           = 3,
        TABLE_4           = 4,
        TABLE_5           = 5,
        TEST_ROOMINDEX    = 3;

    static constexpr std::uint32_t CONNECT_ERROR_MAINTENANCE = 105;

    static constexpr std::string_view
        GAME_TOURNAMENT_MEGAPRIZE = "GAMETOURNAMENTMEGAPRIZE",
        GAME_TOURNAMENT_ROUND     = "GAMETOURNAMENTROUND",
        GAME_TOURNAMENT_FREEBET   = "GAMEFREEBET";

    // What a player can do.
    static constexpr std::uint32_t
        BET_NOBET         = 131,  // takes a bet back, or declines an offer
        BET_BET           = 132,
        BET_INSURANCE     = 133,
        BET_EVENMONEY     = 134,
        BET_SURRENDER     = 135,
        BET_HIT           = 136,
        BET_STAND         = 137,
        BET_DOUBLEDOWN    = 138,
        BET_SPLIT         = 139,
        BET_SPEICALCHANGE = 140;  // swaps a card, in round tournaments

    // Totals with a meaning. Any total above 21 but a blackjack is a bust.
    static constexpr std::uint32_t
        RANK_BLACKJACK  = 200,
        RANK_BUST       = 999,
        RANK_DOUBLEDOWN = 10,
        RANK_PAIRWIN    = 20;

    static constexpr std::uint32_t
        GAMESTATE_WAIT            = 0,
        GAMESTATE_BETTING         = 1,
        GAMESTATE_BETTING_TIMEEND = 2,  // my time is over; others may still bet
        GAMESTATE_PLAYING         = 3,
        GAMESTATE_RESULT          = 5;

    // Where on a seat a bet lies, and why a zone refuses it.
    static constexpr int
        ZONETYPE_NONE = -1,
        ZONETYPE_MAIN = 0,
        ZONETYPE_PAIR = 1;

    static constexpr std::uint32_t
        ERRORZONEMAX  = 1,
        ERRORZONEMIN  = 2,
        ERRORPAIRBET  = 3,  // no main bet of mine lies there
        ERRORMULTIBET = 4;  // no slot is free

    // Marks on a hand, and on a pair bet that won.
    static constexpr std::uint32_t
        WIN                   = 0,
        LOSE                  = 1,
        PUSH                  = 2,
        BUST                  = 3,
        BLACKJACK             = 4,
        PAIR                  = 5,
        BLACKJACK_SUITEDBJ    = 7,
        BLACKJACK_SAMECOLORED = 8;

    static constexpr std::uint32_t
        PAIR_NORMAL    = 0,
        PAIR_SAMECOLOR = 1,
        PAIR_SUITE     = 2;

    // How a hand ended.
    static constexpr std::uint32_t
        RESULT_PUSH = 0,
        RESULT_WIN  = 1,
        RESULT_LOSE = 2;

    // Pauses of the settlement.
    static constexpr Duration
        RESULT_INSURANCE_DELAY_TIME = 2s,
        RESULT_LOSE_DELAY_TIME      = 500ms,
        RESULT_WIN_ANI_TIME         = 500ms,
        RESULT_WIN_DELAY_TIME       = 1s,
        RESULT_ALL_STATE_END        = 500ms,
        RESULT_CHIP_MOVE_DELAY      = 500ms;

    // What the server is told has been shown.
    static constexpr std::uint32_t
        READY_INITBETTING = 2,
        READY_ENDGAME     = 4,
        READY_SHUFFLE     = 14,
        READY_PAIRRESULT  = 21;

    // From one card of a hand to the next, in stage units: with few cards, with many, and in a split hand that waits.
    static constexpr std::uint32_t
        CARDNORMALCAP = 39,
        CARDSMALLCAP  = 31,
        CARDSPLITCAP  = 14;

    // Multiplies what a hand wins that begins with a full betting gauge.
    static constexpr int ROUNDEVENTBOUNSMUL = 2;
    static constexpr int FULL_GAUGE = 100;

    // What is special about a hand that is paid early.
    static constexpr std::uint32_t
        MEGATOURNAMENT_PAIR_NORMAL           = 100,
        MEGATOURNAMENT_ANY4ACES              = 101,
        MEGATOURNAMENT_5CARD21               = 102,
        MEGATOURNAMENT_777STREAK             = 103,
        MEGATOURNAMENT_BLACKJACK_SUITED      = 111,
        MEGATOURNAMENT_BLACKJACK_SAMECOLORED = 115,
        MEGATOURNAMENT_PAIR_SUITED           = 121,
        MEGATOURNAMENT_PAIR_SAMECOLORED      = 122;
    // clang-format on
};

}  // namespace marovell
