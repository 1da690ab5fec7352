/*
 * Deals from one array in three parts: discards up to m_discards, cards on the table up to m_used,
 * and the rest. Stacked cards go first; the dealer tries his own stack, then the common one, then
 * the decks.
 */
#include "service/rules/Shoe.h"

#include <utility>

namespace marovell::rules {
namespace {

Card takeFirst(std::deque<Card>& cards) {
    const Card first = cards.front();
    cards.pop_front();
    return first;
}

}  // namespace

Shoe::Shoe(Chance chance) : m_chance(std::move(chance)) {
    for (int i = 0; i < size; ++i) m_cards[i].id = static_cast<std::uint8_t>(i % Card::inDeck + 1);
}

Card Shoe::draw() {
    if (!m_stacked.empty()) return takeFirst(m_stacked);
    if (m_used == size) takeBackDiscards();
    // The picked card trades places with the first one left, so m_used can step over it.
    std::swap(m_cards[m_used], m_cards[m_chance.between(m_used, size - 1)]);
    return m_cards[m_used++];
}

Card Shoe::drawForDealer() {
    return m_stackedForDealer.empty() ? draw() : takeFirst(m_stackedForDealer);
}

void Shoe::takeBackDiscards() {
    // With 312 used and 290 of them discards, the 22 on the table move to the front and 290 can be
    // drawn again.
    std::ranges::rotate(m_cards, m_cards.begin() + m_discards);
    m_used -= std::exchange(m_discards, 0);
}

void Shoe::endHand() {
    m_discards = m_used;
    unstack();
}

void Shoe::stack(const std::vector<Card>& cards) {
    m_stacked.insert(m_stacked.end(), cards.begin(), cards.end());
}

void Shoe::stackForDealer(const std::vector<Card>& cards) {
    m_stackedForDealer.insert(m_stackedForDealer.end(), cards.begin(), cards.end());
}

void Shoe::unstack() {
    m_stacked.clear();
    m_stackedForDealer.clear();
}

}  // namespace marovell::rules
