#pragma once

#include <string_view>

#include "base/BigInt.h"
#include "mvc/Proxy.h"
#include "platform/Timer.h"

namespace marovell {

struct STableExit;

// Carries the player between the home screen and a table; the type of LOBBY_CHANGEMSG tells which way. A table that
// has refused him is tried again, three times at most.
class CLobbyChangeMsgProxy : public Proxy {
public:
    static constexpr const char* NAME = "lobby_changemsgproxy";
    static constexpr std::string_view LOBBY_GAMEENTER = "lobby_gameenter", LOBBY_HOMETOGAME = "lobby_hometogame";

    CLobbyChangeMsgProxy();

    void ChangeStage(const Notification& notification);
    static void askForAssets();  // the player's money and level, after a game

    // Nobody here calls this. It is for whoever loads the lobby's data: it begins anew.
    void onDataLoaded();

private:
    void goHome(const STableExit* exit);
    void onLoginFail(const STableExit& exit);
    void retryLoginTimerListener();
    void giveUpLogin(bool isServerChecked);
    void arriveHome();
    void onDispose() override { m_oLoginTimer.dispose(); }

    BigInt m_llTableUid;  // that is tried again
    int m_iSeatIndex = 0;
    Timer m_oLoginTimer{1500ms, 1};
};

}  // namespace marovell
