#pragma once

#include "pieces/animations/CEndGameAni.h"
#include "ui/state/BaseState.h"

namespace marovell {

// A phase of the end of a hand. Its work begins when it is entered, and what it still waits for then ends with it.
class SettlementState : public BaseState {
public:
    SettlementState(TablePieces& table, CEndGameAni& settlement) : m_table(table), m_settlement(settlement) {}

    void OnExit() override { m_steps.end(); }

protected:
    TablePieces& m_table;
    CEndGameAni& m_settlement;
    StepScope m_steps;
};

}  // namespace marovell
