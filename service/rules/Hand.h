#pragma once

#include "service/rules/Cards.h"

namespace marovell::rules {

// A hand that players have bet on. A box has one, and more after splits.
struct Hand {
    int box = 0;
    int number = 1;  // on its box
    Cards cards = {};

    bool split = false;  // it is one of the two that came of a split
    bool changed = false;
    bool doubled = false;
    bool surrendered = false;

    bool awaitsCard = false;
    bool finished = false;

    bool blackjack() const { return cards.twoCard21() && !split && !changed; }
    bool splitAce() const { return split && cards[0].ace(); }
};

}  // namespace marovell::rules
