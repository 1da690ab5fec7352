#pragma once

#include <span>
#include <vector>

#include "service/rules/Decision.h"
#include "service/rules/Hand.h"
#include "service/rules/Shoe.h"

namespace marovell::rules {

// The cards of one hand of blackjack at a table, from the first card to the dealer's last. It knows nothing of money,
// and moves only when it is told to, so that a table can show each step:
//
//     Deal deal(shoe, boxes);
//     deal.peek();
//     while (const Hand* hand = deal.turn()) hand->awaitsCard ? void(deal.draw()) : deal.decide(...);
//     while (deal.dealerDraws()) deal.drawForDealer();
class Deal {
public:
    static constexpr int mostHandsOnBox = 4;
    static constexpr int dealerStandsOn = 17;

    // Two cards in a row for each box, in the order given, then two for the dealer.
    Deal(Shoe& shoe, std::span<const int> boxes);

    const std::vector<Hand>& hands() const { return m_hands; }  // by box, then by number
    const Cards& dealer() const { return m_dealer; }
    Card upCard() const { return m_dealer[0]; }

    // The dealer looks at his hole card: his blackjack ends all hands. Until then nothing but dealer() tells of it.
    void peek();

    // The hand that is played now or next; none when only the dealer is left.
    const Hand* turn() const { return m_turn < m_hands.size() ? &m_hands[m_turn] : nullptr; }

    // For the hand in turn. A decision must be one of the choices, and `given` one of its cards when it is a change.
    // A hand that needs a card after it awaits one.
    Choices choices() const;
    void decide(Decision decision, Card given = {});
    Card draw();

    // Every hand is bust or surrendered, so nobody plays against the dealer any more. Where doubled cards lie face
    // down, nobody knows that of a doubled hand.
    bool allLost(bool doublesFaceDown = false) const;

    // He draws only while a hand depends on it.
    bool dealerDraws(bool doublesFaceDown = false) const;
    Card drawForDealer();

private:
    bool maySplit(const Hand& hand) const;
    void split();
    void passFinishedHands();

    Shoe& m_shoe;
    std::vector<Hand> m_hands;
    Cards m_dealer;
    std::size_t m_turn = 0;
};

}  // namespace marovell::rules
