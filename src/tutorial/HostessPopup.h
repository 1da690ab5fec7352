#pragma once

#include "widgets/Popup.h"

namespace marovell {

// The hostess with something to say. She slides in, her box grows, and only then are its words seen and its taps taken.
class HostessPopup : public Popup {
public:
    HostessPopup(const std::string& layout, std::string_view lamps, const std::string& text);

    // A touch on the box leads on, and a button in it says so.
    void onBoxTouch(TouchPhase phase, Task action);

    Task opened;

private:
    void appear() override;
    void grow();
};

}  // namespace marovell
