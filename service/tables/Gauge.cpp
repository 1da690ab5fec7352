/*
 * Counts decisions up to a full level and sums each player's bets over them, from which his
 * average bet per decision follows.
 */
#include "service/tables/Gauge.h"

#include <algorithm>

namespace marovell::tables {

void Gauge::rise(const std::map<Uid, Money>& bets) {
    if (isFull()) return;
    ++m_level;
    ++m_decisions;
    for (const auto& [player, bet] : bets) m_bets[player] += bet;
}

void Gauge::holdBack() {
    m_level = std::min(m_level, full - 1);
}

std::optional<Money> Gauge::averageBet(Uid player) const {
    if (m_decisions == 0) return {};
    const auto found = m_bets.find(player);
    // Divides by all counted decisions, also those without a bet of his: 300 bet over 3 decisions
    // gives 100.
    return found == m_bets.end() ? 0 : found->second / m_decisions;
}

KeptGauge Gauge::keptFor(Uid player) const {
    const auto found = m_bets.find(player);
    return {std::min(m_level, full - 1), m_decisions, found == m_bets.end() ? 0 : found->second};
}

}  // namespace marovell::tables
