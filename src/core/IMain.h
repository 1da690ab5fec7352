#pragma once

namespace marovell {

// The root of the display, on which the game's shell stands.
class IMain {
public:
    virtual ~IMain() = default;

    // Ends the shell and shows the sign-in page; `logOutButton` when the player asked for it by that button.
    virtual void FacebookLogOut(bool logOutButton) = 0;
};

}  // namespace marovell
