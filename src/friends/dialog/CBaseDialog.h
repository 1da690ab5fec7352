#pragma once

#include "widgets/Popup.h"

namespace marovell {

// A popup that can tell the player something in an alert with one button.
class CBaseDialog : public Popup {
protected:
    using Popup::Popup;

    void showAlert(std::string text);
};

}  // namespace marovell
