#pragma once

#include <cstdint>
#include <vector>

#include "service/rules/Money.h"

namespace marovell::economy {

enum class Play { cash, tournament, tutorial };

// What the code of a channel tells about it.
struct ChannelCode {
    static constexpr int rio = 1000;
    static constexpr int tutorial = 1001;
    static constexpr int lasVegasFinal = 2002;
    static constexpr int firstSpinAndGo = 100000;

    Play play() const { return code < rio ? Play::cash : code == tutorial ? Play::tutorial : Play::tournament; }
    bool isSpinAndGo() const { return code >= firstSpinAndGo; }
    bool isRound() const { return play() == Play::tournament && !isSpinAndGo(); }
    bool isFinal() const { return isRound() && code % 1000 == 2; }
    int firstDigit() const { return code < 10 ? code : ChannelCode{code / 10}.firstDigit(); }

    int code;
};

// How a deal has ended for one player.
struct SettledHand {
    // One of the hands on which he had a stake: there are more with several boxes, or after a split.
    struct Hand {
        enum Outcome { lost, pushed, won };

        Outcome outcome = lost;
        bool blackjack = false;
        bool doubled = false;
        bool split = false;
    };

    int channel = 0;
    Money profit = 0;  // of all his bets together; below 0 for a loss
    std::vector<Hand> hands = {};
    bool dealerBust = false;
    bool dealerBlackjack = false;
    bool seen = true;                     // else he has stood up before its end
    std::vector<std::int64_t> bots = {};  // who sat at the table
};

}  // namespace marovell::economy
