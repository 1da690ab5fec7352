/*
 * Pays the results from the front, waiting two ticks after chips have flown and one otherwise,
 * then calls end.
 */
#include "pieces/animations/CPayoutsAni.h"

namespace marovell {

void CPayoutsAni::payInTurn(std::deque<SIntermediateResult> results) {
    if (results.empty()) return end();
    const bool flies = payResult(results.front());
    results.pop_front();
    m_steps.timer(flies ? 2 * TICK : TICK, [this, results] { payInTurn(results); });
}

}  // namespace marovell
