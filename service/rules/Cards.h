#pragma once

#include <array>
#include <initializer_list>

#include "service/rules/Card.h"

namespace marovell::rules {

constexpr int bestTotal = 21;

// The cards of one hand, in the order in which they came, and what they add up to.
class Cards {
public:
    Cards() = default;
    Cards(std::initializer_list<Card> cards) {
        for (const Card card : cards) add(card);
    }

    void add(Card card) {
        m_cards.at(m_size++) = card;
        m_hardTotal += card.value();
        m_hasAce |= card.ace();
    }

    int size() const { return m_size; }
    Card operator[](int index) const { return m_cards[index]; }
    const Card* begin() const { return m_cards.data(); }
    const Card* end() const { return begin() + m_size; }

    int hardTotal() const { return m_hardTotal; }                            // with every ace as 1
    bool soft() const { return m_hasAce && m_hardTotal + 10 <= bestTotal; }  // an ace counts 11
    int total() const { return soft() ? m_hardTotal + 10 : m_hardTotal; }
    bool bust() const { return m_hardTotal > bestTotal; }
    bool twoCard21() const { return m_size == 2 && total() == bestTotal; }

private:
    std::array<Card, bestTotal> m_cards;  // nobody draws to 21
    bool m_hasAce = false;
    int m_size = 0;
    int m_hardTotal = 0;
};

}  // namespace marovell::rules
