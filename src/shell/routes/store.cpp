// The store, its offers, and the tickets that the player holds.

#include "session/CJovModel.h"
#include "shell/routes/Route.h"

namespace marovell {

Routes storeRoutes() {
    return {
        {SFacadeMessage::LOBBY_GETTICKETLIST_SEND, [] { CJovModel::current()->OnGetItemInfoListReq(); }},
    };
}

}  // namespace marovell
