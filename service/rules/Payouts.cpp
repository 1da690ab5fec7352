/*
 * Settles hands and pairs: they become an outcome or a kind of pair, whose number then picks the
 * factor from a table. The tables therefore have to keep the order of the enums.
 */
#include "service/rules/Payouts.h"

namespace marovell::rules {

Outcome outcomeOf(const Hand& hand, const Cards& dealer) {
    if (hand.surrendered) return Outcome::surrendered;
    if (hand.blackjack()) return dealer.twoCard21() ? Outcome::push : Outcome::blackjack;
    // The player's bust comes before the dealer's, so he loses even when both are bust.
    if (hand.cards.bust() || dealer.twoCard21()) return Outcome::lost;
    if (dealer.bust() || hand.cards.total() > dealer.total()) return Outcome::won;
    return hand.cards.total() == dealer.total() ? Outcome::push : Outcome::lost;
}

Money profitOf(Outcome outcome, Money stake, bool bonusHand) {
    constexpr int halves[] = {-2, -1, 0, 2, 3};  // of the stake, by outcome
    if (bonusHand && outcome >= Outcome::won) return 2 * stake;
    // A stake of 500 brings 750 for a blackjack and -250 for a surrender.
    return stake * halves[static_cast<int>(outcome)] / 2;
}

Pair pairOf(Card first, Card second) {
    if (first.rank() != second.rank()) return Pair::none;
    if (first.suit() == second.suit()) return Pair::suited;
    return first.red() == second.red() ? Pair::coloured : Pair::mixed;
}

Money profitOf(Pair pair, Money stake) {
    constexpr int odds[] = {-1, 6, 12, 25};  // by pair
    return stake * odds[static_cast<int>(pair)];
}

}  // namespace marovell::rules
