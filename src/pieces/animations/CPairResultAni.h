#pragma once

#include "pieces/animations/CPayoutsAni.h"

namespace marovell {

// Settles the pair bets after the deal: the pairs are marked and the lost bets go to the dealer; after a pause the
// others are paid, from seat 5 down. Then the server is told, and the queue released.
class CPairResultAni : public CPayoutsAni {
public:
    explicit CPairResultAni(TablePieces& table) : CPayoutsAni(table) {}

    void Start(const std::vector<SIntermediateResult>& results);

private:
    void settle(const std::vector<SIntermediateResult>& results);
    bool takeLoss(const SIntermediateResult& result);
    bool payResult(const SIntermediateResult& result) override;
    void end() override;
};

}  // namespace marovell
