// The way to a table, and the loss of its game server.

#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SLobbyState.h"
#include "session/CCommonProxy.h"
#include "shell/TableRoad.h"
#include "shell/routes/Route.h"
#include "state/bodies/STableEntry.h"

namespace marovell {

Routes tableRoutes() {
    return {
        {SFacadeMessage::TESSARO_INIT, [](CJovView& view) { view.get<TableRoad>(); }},  // it tidies up at the end
        {SLobbyState::LOBBY_PLAYNOW_NETWORK_SUCCESS,
         [](CJovView& view, const STableEntry& found) { view.get<TableRoad>().PlayNowSuccess(*found.tableinfo); }},
        {SFacadeMessage::LOBBY_GAMESERVER_CONNECT,
         [] { CCommonProxy::find()->gs_lobbyModel().onGetHurnAccessToKenReq(); }},
        {SLobbyState::LOBBY_GAMESERVERCONNECT_COMPLETE,
         [](CJovView& view) { view.get<TableRoad>().LoadedGameStart(); }},
        {SLobbyState::LOBBY_GAMEDATALOADING_CLEAR,
         [] { CGlobalInfo::getInstance().gs_strCurrentStage(SDefine::STAGE_HOME); }},
        {SLobbyState::LOBBY_ENTERGAME,
         [](CJovView& view) { view.sendNotification(SFacadeMessage::TYPE_EVENT_HIDE_COMMONUI); }},
    };
}

}  // namespace marovell
