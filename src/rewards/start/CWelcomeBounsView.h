#pragma once

#include "rewards/start/BonusPopup.h"

namespace marovell {

// Greets a new player with his first chips.
class CWelcomeBounsView : public BonusPopup {
public:
    explicit CWelcomeBounsView(const BigInt& amount);

private:
    void collect(const Task& done) override;
};

}  // namespace marovell
