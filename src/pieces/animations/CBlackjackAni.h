#pragma once

#include "pieces/animations/CPayoutsAni.h"

namespace marovell {

// Pays the blackjacks of the seats that the turn has passed, takes them off the model's list, and releases the queue.
class CBlackjackAni : public CPayoutsAni {
public:
    explicit CBlackjackAni(TablePieces& table) : CPayoutsAni(table) {}

    // Those below a seat; the first of the list in any case.
    void Start(std::uint32_t belowSeat);

private:
    bool payResult(const SIntermediateResult& result) override;
    void end() override;

    std::deque<SIntermediateResult> m_vDue;
};

}  // namespace marovell
