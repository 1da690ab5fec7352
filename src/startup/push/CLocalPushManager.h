#pragma once

#include <string>

#include "platform/Loop.h"

namespace marovell {

// Shows notifications on the phone, and asks the player whether it may. Off a phone, and before it may, it shows none.
class CLocalPushManager : public Owner {
public:
    static constexpr int NOTI_LOCAL_DAILY_BONUS = 1;
    static constexpr const char *AUTHORISED = "authorised", *NOT_DETERMINED = "not_determined", *DENIED = "denied";

    std::string GetAuthorisationStatus() const;  // one of these, or what else the phone says

    void Init();

    // Asks the player when he has not decided yet, and calls back when it is known; again each time he decides anew,
    // until he allows it.
    void RequestAuthorisation(Callback<void()> callback = nullptr);
    void Enable();
    void Disable();

    // Shows a notification that the game's servers have sent, as they send it in JSON.
    void SetServerPush(const std::string& payload);

    void Test(int id, const std::string& title, const std::string& message, Duration delay = 1s);

    // Nobody here calls this. Reminds the player of the daily bonus in a day; in place of an earlier reminder.
    void SetPush(int kind);

private:
    void onAuthorisationChanged();
    void start();

    bool m_bInit = false;
    bool m_bStarted = false;     // it may show them
    int m_nServerNotiCount = 0;  // shown for the servers in this run
    Callback<void()> m_fCallback;
};

}  // namespace marovell
