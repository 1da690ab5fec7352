#pragma once

#include <map>
#include <optional>

#include "service/tables/Bank.h"

namespace marovell::tables {

// Fills with the decisions at a cash table; the hand that starts with a full one is a bonus hand. It knows what each
// player has bet meanwhile, for nobody may bet more than that in the bonus hand. Else it would pay to fill it with
// small bets, or to come when others have filled it.
class Gauge {
public:
    static constexpr int full = 100;

    explicit Gauge(int level = 0) : m_level(level) {}
    Gauge(Uid player, const KeptGauge& kept)
        : m_level(kept.level), m_decisions(kept.decisions), m_bets{{player, kept.bets}} {}

    int level() const { return m_level; }
    bool isFull() const { return m_level >= full; }

    void rise(const std::map<Uid, Money>& bets);  // by a decision in a hand with these
    void holdBack();                              // one more decision will fill it

    std::optional<Money> averageBet(Uid player) const;  // none when it began full
    KeptGauge keptFor(Uid player) const;                // one decision short of a bonus hand that he has left

private:
    int m_level;
    int m_decisions = 0;
    std::map<Uid, Money> m_bets;  // summed up over the decisions
};

}  // namespace marovell::tables
