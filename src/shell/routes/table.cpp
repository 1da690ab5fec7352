// The way to a table, and the loss of its game server.

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SLobbyState.h"
#include "core/records/SAlertInfo.h"
#include "core/time/DelayCallManager.h"
#include "protocol/CommonConnector.h"
#include "session/LobbyNotices.h"
#include "session/TableLoading.h"
#include "session/proxies/CCommonProxy.h"
#include "shell/TableRoad.h"
#include "shell/routes/Route.h"
#include "state/CChannelListManager.h"
#include "state/bodies/STableEntry.h"
#include "tablemodel/CBlackjackProxy.h"

namespace marovell {
namespace {

constexpr auto leavingTime = 3s;  // in which the server hangs up on a player who has asked to leave

// One of the same channel that is known by its id, such as one that has refused the player.
void enterTable(CJovView& view, const STableLookup& table) {
    const auto lookUp = [table] { CCommonProxy::find()->SendTableInfoReq(table.uid, table.seq); };
    playNow(CChannelListManager::getInstance().gs_iNowChannelCode(), {view, lookUp});
}

// Nothing more is shown of what the server has said.
void abandon(CBlackjackProxy& table) {
    table.gs_oGameModel().PauseQueue();
    table.gs_oGameModel().ClearQueue();
    DelayCallManager::GetInstance().Clear();
    CApplicationFacade::getInstance().gs_oGameSock()->close();
}

bool hasJustAskedToLeave() {
    const std::chrono::milliseconds asked(CGlobalInfo::getInstance().gs_oSendExitGameTime());
    return asked > 0ms && World::current().loop().now() - asked < leavingTime;
}

void tellOfLostGameServer(CJovView& view, CBlackjackProxy& table) {
    CGlobalInfo& global = CGlobalInfo::getInstance();
    const Task leaveTable(table, [&table] { table.gs_oGameModel().OnClientExitRoom(); });
    if (global.gs_oMobileAppInfo().gs_bIosType && global.gs_bReloadingDlgOpen()) {
        Task onOkHandler(view, [&view] { view.sendNotification(SFacadeMessage::GOTO_FIRSTPAGE, false); });
        view.sendNotification(CBlackjackProxy::SYSTEM_APP_INGAME_DISCONNECTED, onOkHandler);
    } else if (hasJustAskedToLeave()) {
        global.gs_oSendExitGameTime(0);
        leaveTable();
    } else {
        const std::string message = "Disconnected Game Server";
        view.sendNotification(SFacadeMessage::DIALOG_SHOW_ALERTDIALOG,
                              SAlertInfo{.strType = SAlertInfo::ALERT_TYPE_ONEBTN,
                                         .strTitle = message,
                                         .strMessage = message,
                                         .oOkCallBackFunc = leaveTable,
                                         .weight = SAlertInfo::Weight::leadsHome});
    }
}

// In the background the loss of any server ends the table.
void onServerLost(CJovView& view, const Notification& loss) {
    auto* const table = CApplicationFacade::getInstance().retrieveProxy<CBlackjackProxy>(CBlackjackProxy::NAME);
    if (!table) return;
    if (!CGlobalInfo::getInstance().gs_bAppActivated()) return abandon(*table);
    if (loss.type() != SFacadeMessage::MAIN_SOCKET_CLOSE_GAMESERVER) return;
    abandon(*table);
    tellOfLostGameServer(view, *table);
}

}  // namespace

Routes tableRoutes() {
    return {
        {SFacadeMessage::TESSARO_INIT, [](CJovView& view) { view.get<TableRoad>(); }},  // it tidies up at the end
        {SLobbyState::LOBBY_PLAYNOW_NETWORK_SUCCESS,
         [](CJovView& view, const STableEntry& found) { view.get<TableRoad>().PlayNowSuccess(*found.tableinfo); }},
        {SFacadeMessage::LOBBY_TABLEINFO_SEND, enterTable},
        {SFacadeMessage::LOBBY_GAMESERVER_CONNECT,
         [] { CCommonProxy::find()->gs_lobbyModel().onGetHurnAccessToKenReq(); }},
        {SLobbyState::LOBBY_GAMESERVERCONNECT_COMPLETE,
         [](CJovView& view) { view.get<TableRoad>().LoadedGameStart(); }},
        {SLobbyState::LOBBY_GAMEDATALOADING_CLEAR,
         [] { CGlobalInfo::getInstance().gs_strCurrentStage(SDefine::STAGE_HOME); }},
        {SLobbyState::LOBBY_ENTERGAME,
         [](CJovView& view) { view.sendNotification(SFacadeMessage::TYPE_EVENT_HIDE_COMMONUI); }},
        {SFacadeMessage::MAIN_SOCKET_CLOSE_MESSAGE, onServerLost},
    };
}

}  // namespace marovell
