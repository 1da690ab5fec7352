// Bonuses, missions and levels, and the popups that greet the player.

#include "session/CJovModel.h"
#include "shell/routes/Route.h"
#include "state/CMissionManager.h"

namespace marovell {

Routes rewardsRoutes() {
    return {
        {SFacadeMessage::TYPE_EVENT_SPECIALBONUS_COLLECT,
         [] { CJovModel::current()->sendGetSpecialBonusPrizeInfoReq(); }},
        {SFacadeMessage::TYPE_MISSION_NEXTCOMPLETEMISSION,
         [] { CMissionManager::getinstance().onNextCompleteMission(); }},
    };
}

}  // namespace marovell
