// Bonuses, missions and levels, and the popups that greet the player.

#include "shell/routes/Route.h"
#include "state/CMissionManager.h"

namespace marovell {

Routes rewardsRoutes() {
    return {
        {SFacadeMessage::TYPE_MISSION_NEXTCOMPLETEMISSION,
         [] { CMissionManager::getinstance().onNextCompleteMission(); }},
    };
}

}  // namespace marovell
