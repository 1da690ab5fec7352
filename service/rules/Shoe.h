#pragma once

#include <array>
#include <deque>
#include <vector>

#include "service/rules/Card.h"
#include "service/rules/Chance.h"

namespace marovell::rules {

// The six decks of a table. Each card is picked from those that are left at the moment when it is drawn. That is as
// fair as shuffling them all first, and there is no order that anybody could learn.
class Shoe {
public:
    static constexpr int size = 6 * Card::inDeck;
    static constexpr int shufflePoint = 234;

    explicit Shoe(Chance chance);

    Card draw();
    Card drawForDealer();

    // The cards on the table become discards; stacked cards that were not needed are dropped.
    void endHand();

    int used() const { return m_used; }
    bool shuffleDue() const { return m_used >= shufflePoint; }
    void shuffle() { m_used = m_discards = 0; }

    // For the tutorial and for tests: these come before any card of the decks. The dealer takes his own first.
    void stack(const std::vector<Card>& cards);
    void stackForDealer(const std::vector<Card>& cards);
    void unstack();

private:
    void takeBackDiscards();

    Chance m_chance;
    std::array<Card, size> m_cards;  // the discards, those on the table, those that are left
    int m_discards = 0;
    int m_used = 0;
    std::deque<Card> m_stacked;
    std::deque<Card> m_stackedForDealer;
};

}  // namespace marovell::rules
