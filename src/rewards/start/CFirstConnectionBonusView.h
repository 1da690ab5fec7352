#pragma once

#include "rewards/start/BonusPopup.h"

namespace marovell {

// The chips for the first sign-in with the social network.
class CFirstConnectionBonusView : public BonusPopup {
public:
    explicit CFirstConnectionBonusView(const BigInt& amount) : BonusPopup("firstconnectionpopupuidata", amount) {}
};

}  // namespace marovell
