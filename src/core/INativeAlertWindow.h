#pragma once

namespace marovell {

// An alert that doesn't need the display, for when its resources are missing.
class INativeAlertWindow {
public:
    virtual ~INativeAlertWindow() = default;

    // Goes to the sign-in page when the player has read it.
    virtual void showResourceLoadFail() = 0;
};

}  // namespace marovell
