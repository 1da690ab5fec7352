#pragma once

#include <cstdint>
#include <string_view>

namespace marovell {

// What the game knows of a channel by itself. Amounts count hundredths; what a free-bet channel doesn't have is 0.
struct SChannelPreset {
    int lobby = 0;  // the city, from 1; 0 for spin-and-go, -1 for free bet
    std::int64_t oPrize1 = 0;
    std::int64_t oPrize2 = 0;         // 0 when there is none
    std::int64_t obuyinMoney = 0;     // 0 where a ticket or a first round lets the player in
    std::int64_t startMoney = 0;      // each player's stack
    std::string_view strMode;         // the city's tag
    bool bTicket = false;             // entered with a ticket
    int lock = 0;                     // the level from which it is open
    std::string_view strproductcode;  // the city's ticket
    std::string_view gametype;        // "freebet", "round" or "spinandgo"
    int newTM = 0;                    // where a new tournament begins after one here
    int startStack = 0;
};

}  // namespace marovell
