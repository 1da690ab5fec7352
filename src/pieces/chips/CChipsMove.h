#pragma once

#include <vector>

#include "pieces/chips/CSmallChip.h"

namespace marovell {

// The chips of an amount that fly loosely from one point to another, as a bet does. They stay where they land until
// the mover goes back to its pool; one flight for each loan.
class CChipsMove : public PooledPiece {
public:
    static constexpr int MAX_CHIPS = 40;

    struct Flight {
        Point from, to;
        double startAlpha = 1, endAlpha = 1;
        Duration time = 300ms, delay = 10ms;
        Task onLanded = {};
    };
    void ChipsMoveAni(const BigInt& amount, const Flight& flight);

    void Init() { Reset(); }
    void Reset();  // no chips and no flight

private:
    void onReturn() override { Reset(); }
    void launch(const ChipKind& kind, const Flight& flight, Duration start);

    std::vector<std::shared_ptr<CSmallChip>> m_vChip;
    StepScope m_flight;
};

}  // namespace marovell
