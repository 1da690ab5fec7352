#pragma once

namespace marovell {

class CMain;
class Stage;

// The sign-in screen, as the running game sees it.
class ILogin {
public:
    virtual ~ILogin() = default;

    // Ends the game and leads back to the sign-in; `logOutButtonClicked` when the player asked for that by a button.
    virtual void OnFacebookLogOut(bool logOutButtonClicked) = 0;

    // From now on this is the engine that rests while the program is in the background.
    virtual void onNaitveApplicationActivate(Stage& engine, CMain& view) = 0;

    virtual void onFullscreenShow(bool shown) = 0;
};

}  // namespace marovell
