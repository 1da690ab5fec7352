// The panels in which the player chooses a table, and their rules.

#include "shell/Rejoin.h"
#include "shell/routes/Route.h"
#include "state/bodies/SRejoinNotice.h"

namespace marovell {

Routes lobbyRoutes() {
    return {
        {SFacadeMessage::DIALOG_SHOW_ROUNDTOURNAMEN_REJOIN,
         [](CJovView& view, const SRejoinNotice& notice) { view.get<Rejoin>().reserve(notice); }},
    };
}

}  // namespace marovell
