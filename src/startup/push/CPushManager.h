#pragma once

#include "platform/Timer.h"
#include "platform/phone/Push.h"

namespace marovell {

// Receives notifications from the game's servers: it has the phone registered, and hands the device's token to the web
// server. Those that arrive while the game is in front are shown by the CLocalPushManager.
//
// At the program's start the version check waits for the token, but never longer than 3 seconds, so that the sign-in
// can carry it.
class CPushManager : public Owner {
public:
    CPushManager();

    // Registers, once in a run. Then makes the version check with this callback, if there is one.
    void Init(Callback<void(bool)> versionCheck = nullptr);

    void Enable();
    void Disable();
    bool IsEnabled() const { return m_bStarted; }

private:
    void onReport(const PushReport& report);
    void onRegistered(const std::string& token);
    void onFailed();
    void onTimeout();
    bool startVersionCheck();
    static void sendToken(const std::string& token);

    bool m_bInit = false;
    bool m_bStarted = false;
    bool m_bTokenRegistered = false;
    Callback<void(bool)> m_fCallback;  // of the version check that waits
    Timer m_timer{3s, 1};
};

}  // namespace marovell
