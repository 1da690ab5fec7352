// The league with its ranking bar, and the weekly top 100.

#include "core/SLobbyState.h"
#include "session/CLeagueManager.h"
#include "shell/routes/Route.h"

namespace marovell {

Routes leagueRoutes() {
    return {
        {ShellMessage::HOME_SHOWN, [] { CLeagueManager::GetInstance().CancelHideUserView(); }},
        {SLobbyState::LOBBY_VIEW_SHOW, [] { CLeagueManager::GetInstance().CancelHideUserView(); }},
        {ShellMessage::SIGNING_OUT, [] { CLeagueManager::GetInstance().Clear(); }},
    };
}

}  // namespace marovell
