#pragma once

#include <memory>

#include "platform/Timer.h"
#include "startup/login/LoginPopup.h"

namespace marovell {

// The notices that hold up a sign-in or end it. Each is made when it is first needed, and shown at once. Later it
// returns after a moment, so that the player sees that trying again has changed nothing.
class LoginPopups : public Owner {
public:
    LoginPopups(Container& screen, const CLoad& load) : m_screen(screen), m_load(load) {}

    void showNetworkError();
    void MaintenanceDlgCallback();  // with the time that the maintenance still takes
    void showMaintenanceError();    // or what the server has to tell
    void showVersionUpdate();
    void showRestirictionPopup();
    void showClosedAccount(bool isLocked);  // in the player's keyring, or else on a disk that can't be read

    // What trying again does: after the network was missing, and after the web server has refused.
    Task OnNetworkErrorHandler;
    Task OnOkBtnErrorClick;

    // What the player chooses when his account can't be opened.
    Task onOpenAgain, onPlayAsNew;

private:
    using Popup = std::shared_ptr<LoginPopup>;

    // Shows a popup, which is made first if there is none yet.
    void open(Popup& popup, Popup (LoginPopups::*build)(), Duration pause = 500ms);

    Popup make(std::string name, std::string_view words) const;
    Popup NetWorkErrorDialog();
    Popup maintenanceNotice();
    Popup MaintenanceDlgErrorCallback();
    Popup setMaintenanceText();
    Popup UpdateNotice();
    Popup RestirictionDlgCallback();
    Popup closedAccountNotice();

    void onTimerEventHandler();
    void OnOkBtnClick();

    Container& m_screen;
    const CLoad& m_load;
    Popup m_network, m_maintenance, m_error, m_serverMessage, m_update, m_restriction, m_closedAccount;

    Timer m_countdown{1s};
    std::shared_ptr<TextField> m_timeLeft;
    int m_nMaintenanceTime = 0;  // in seconds
};

}  // namespace marovell
