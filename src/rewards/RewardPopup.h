#pragma once

#include "base/BigInt.h"
#include "core/ShownChips.h"
#include "widgets/Popup.h"

namespace marovell {

// A popup that gives or tells something once, and then lets the next one come. Rays turn in the sprite "rays" of its
// layout, and stars flash up in "sparkle", if it has them.
class RewardPopup : public Popup {
protected:
    explicit RewardPopup(const std::string& layout);

    // True for the first press that ends the popup; from then on it takes no touches.
    bool acceptsPress();

    void continueStart();  // the next of the popups that greet the player
    void continueChain();  // the next of those that follow a game

private:
    const ShownChips::HandOut m_handOut = ShownChips::getInstance().handOut();
};

// "400,000", or "123,456k" for an amount that has more digits.
std::string rewardText(const BigInt& amount, int maxDigits = 8);

}  // namespace marovell
