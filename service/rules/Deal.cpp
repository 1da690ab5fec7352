/*
 * Moves a hand of blackjack forward one step at a time with cards from the shoe. m_turn only walks
 * up through m_hands: decide() marks what the hand in turn awaits, draw() brings the card and
 * judges whether the hand is finished, and both then pass over finished hands. Once m_turn is
 * behind the last hand, the dealer's part begins.
 */
#include "service/rules/Deal.h"

namespace marovell::rules {

Deal::Deal(Shoe& shoe, std::span<const int> boxes) : m_shoe(shoe) {
    m_hands.reserve(boxes.size());
    for (const int box : boxes) {
        Hand& hand = m_hands.emplace_back(Hand{.box = box, .cards = {shoe.draw(), shoe.draw()}});
        hand.finished = hand.blackjack();
    }
    m_dealer = {shoe.drawForDealer(), shoe.drawForDealer()};
    passFinishedHands();
}

void Deal::peek() {
    // Moving the turn behind the last hand ends play without marking the hands as finished.
    if (m_dealer.twoCard21()) m_turn = m_hands.size();
}

bool Deal::maySplit(const Hand& hand) const {
    // Values count, not ranks, so a ten and a king may be split.
    return hand.cards.size() == 2 && hand.cards[0].value() == hand.cards[1].value() &&
           std::ranges::count(m_hands, hand.box, &Hand::box) < mostHandsOnBox;
}

Choices Deal::choices() const {
    const Hand& hand = m_hands.at(m_turn);
    const bool twoCards = hand.cards.size() == 2;
    const bool untouched = twoCards && !hand.split && !hand.changed;
    Choices choices = {Decision::stand};
    choices.allow(Decision::hit, !hand.splitAce());
    choices.allow(Decision::doubleDown, twoCards && !hand.splitAce());
    choices.allow(Decision::split, maySplit(hand));
    choices.allow(Decision::surrender, untouched);
    choices.allow(Decision::change, untouched);
    return choices;
}

void Deal::decide(Decision decision, Card given) {
    Hand& hand = m_hands.at(m_turn);
    hand.finished = decision == Decision::stand || decision == Decision::surrender;
    hand.awaitsCard = !hand.finished;
    hand.surrendered = decision == Decision::surrender;
    hand.doubled = decision == Decision::doubleDown;
    if (decision == Decision::change) {
        // The card that is not given stays: giving H10 from H10 and S05 leaves S05, and draw()
        // adds the second card.
        hand.cards = {hand.cards[hand.cards[0] == given ? 1 : 0]};
        hand.changed = true;
    }
    // The insertion in split() may move all hands in memory, so `hand` must not be used after it.
    if (decision == Decision::split) split();
    passFinishedHands();
}

// The second card makes a new hand right behind this one.
void Deal::split() {
    Hand& first = m_hands[m_turn];
    first.split = true;
    // The copy takes over awaitsCard, which decide() has set already, so both hands get a second
    // card.
    Hand second = first;
    second.cards = {first.cards[1]};
    first.cards = {first.cards[0]};
    auto later = m_hands.insert(m_hands.begin() + static_cast<int>(m_turn) + 1, second);
    // The copy has the number of the first hand. Splitting hand 1 of 1 and 2 gives 1, 1, 2 and
    // then 1, 2, 3.
    for (; later != m_hands.end() && later->box == second.box; ++later) ++later->number;
}

Card Deal::draw() {
    Hand& hand = m_hands.at(m_turn);
    const Card card = m_shoe.draw();
    hand.cards.add(card);
    hand.awaitsCard = false;
    // A split ace gets one card only, but stays open when that card is another ace and the box has
    // room for one more hand.
    hand.finished = hand.doubled || hand.cards.total() >= bestTotal || (hand.splitAce() && !maySplit(hand));
    passFinishedHands();
    return card;
}

void Deal::passFinishedHands() {
    while (turn() && turn()->finished) ++m_turn;
}

static bool isLost(const Hand& hand, bool doublesFaceDown) {
    return !(hand.doubled && doublesFaceDown) && (hand.cards.bust() || hand.surrendered);
}

bool Deal::allLost(bool doublesFaceDown) const {
    return std::ranges::all_of(m_hands, [=](const Hand& hand) { return isLost(hand, doublesFaceDown); });
}

bool Deal::dealerDraws(bool doublesFaceDown) const {
    const auto depends = [=](const Hand& hand) { return !isLost(hand, doublesFaceDown) && !hand.blackjack(); };
    return m_dealer.total() < dealerStandsOn && std::ranges::any_of(m_hands, depends);
}

Card Deal::drawForDealer() {
    const Card card = m_shoe.drawForDealer();
    m_dealer.add(card);
    return card;
}

}  // namespace marovell::rules
