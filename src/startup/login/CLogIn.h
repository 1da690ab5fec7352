#pragma once

#include <memory>

#include "display/Button.h"
#include "display/FrameClip.h"
#include "startup/Activation.h"
#include "startup/ILogin.h"
#include "startup/login/LoginFlow.h"
#include "startup/login/LoginPopups.h"

namespace marovell {

class CLoad;
class JOV;

// The sign-in screen: two buttons to choose an account with, or in their place a spinner while the player is signed in.
// It is made once, leaves the stage while the game runs, and comes back after a sign-out.
class CLogIn : public Container, public ILogin {
public:
    CLogIn(JOV& parent, const CLoad& load);

    // Begins the sign-in, unless a phone has no network.
    void startLogin();
    bool networkInfo() const;

    // Only one of the two is seen. The reason is for the log.
    void ShowLoginButtons(std::string_view reason);
    void playFreeLoading();
    void stopFreeLoading();

    void OnFacebookLogOut(bool logOutButtonClicked) override { m_flow.OnFacebookLogOut(logOutButtonClicked); }
    void onNaitveApplicationActivate(Stage& engine, CMain&) override { m_activation.engine(engine); }
    void onFullscreenShow(bool) override {}

    const std::shared_ptr<CMain>& gs_oMain() const { return m_flow.gs_oMain(); }

private:
    void onCreateLoginData();
    std::shared_ptr<Button> addButton(const TexturePtr& up, const TexturePtr& down, double x);
    void addLine(std::string_view text, const Rect& box, double size, HorizontalAlign align);
    void CreateFreeLoading();

    const CLoad& m_oLoad;
    std::shared_ptr<Button> m_oFacebookBtn, m_oGuestBtn;
    std::shared_ptr<FrameClip> m_spinner;
    LoginPopups m_popups;
    LoginFlow m_flow;
    Activation m_activation;
};

}  // namespace marovell
