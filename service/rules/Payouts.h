#pragma once

#include "service/rules/Hand.h"
#include "service/rules/Money.h"

// What bets win. A profit is what comes on top of the stake; a loss is a profit below 0.
namespace marovell::rules {

enum class Outcome { lost, surrendered, push, won, blackjack };

Outcome outcomeOf(const Hand& hand, const Cards& dealer);

// In a bonus hand wins and blackjacks pay 2:1.
Money profitOf(Outcome outcome, Money stake, bool bonusHand = false);

// The side bet that the first two cards have one rank.
enum class Pair { none, mixed, coloured, suited };

Pair pairOf(Card first, Card second);
Money profitOf(Pair pair, Money stake);

inline Money insuranceFor(Money bet) {
    return bet / 2;
}
inline Money profitOfInsurance(Money insurance, const Cards& dealer) {
    return dealer.twoCard21() ? 2 * insurance : -insurance;
}

}  // namespace marovell::rules
