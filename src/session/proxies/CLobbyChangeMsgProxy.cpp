#include "session/proxies/CLobbyChangeMsgProxy.h"

#include <algorithm>

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SDefineSeqKey.h"
#include "core/SFacadeMessage.h"
#include "core/SLobbyState.h"
#include "core/ShownChips.h"
#include "core/records/SLoadingRequest.h"
#include "core/records/STableInfo.h"
#include "platform/Platform.h"
#include "platform/sound/Sound.h"
#include "protocol/CommonConnector.h"
#include "resources/language/CLanguageContnesManager.h"
#include "session/CLeagueManager.h"
#include "session/proxies/CLobbyProxy.h"
#include "state/CMissionManager.h"
#include "state/CTableListManager.h"
#include "state/bodies/STableExit.h"
#include "state/bodies/SUserLocation.h"

namespace marovell {
namespace {

constexpr int mostLoginTries = 3;
constexpr int serverCheckedCodes[] = {105, 200, 301};

void closeTable() {
    CApplicationFacade& facade = CApplicationFacade::getInstance();
    if (const auto table = facade.gs_oCurrentGame()) table->dispose();
    facade.gs_oCurrentGame(nullptr);
}

void changeTo(const STableExit& exit) {
    CLobbyProxy* const lobby = CLobbyProxy::find();
    if (!lobby) return;
    if (exit.tableinfo) return lobby->EnterTableByTableUID(exit.tableinfo->m_llTUID);
    lobby->changeGameType(exit.gameid.empty() ? CGlobalInfo::getInstance().gs_oMyInfo().gs_strGameId : exit.gameid);
}

}  // namespace

void CLobbyChangeMsgProxy::askForAssets() {
    ShownChips::getInstance().read(SDefineSeqKey::SEQKEY_GET_MY_ASSET_INFO_FOR_REFRESH_MYINFO);
}

CLobbyChangeMsgProxy::CLobbyChangeMsgProxy() : Proxy(NAME) {
    m_oLoginTimer.onTick = {*this, [this] { retryLoginTimerListener(); }};
}

void CLobbyChangeMsgProxy::ChangeStage(const Notification& notification) {
    const std::string& type = notification.type();
    if (type == LOBBY_GAMEENTER) {
        CMissionManager::getinstance().onStartGame();
    } else if (type == SFacadeMessage::LOBBY_GAMETOHOME) {
        goHome(notification.body().as<STableExit>());
    } else if (type == SFacadeMessage::LOBBY_GAMETOHOME_BY_LOGINFAIL) {
        onLoginFail(notification.body<STableExit>());
    } else if (type == LOBBY_HOMETOGAME) {
        sendNotification(SLobbyState::LOBBY_ENTERGAME, notification.body());
        sendNotification(SFacadeMessage::MAIN_MESSAGE_OF_REGIST_DISPATCHER_FOR_GAMEPROTOCOL, nullptr,
                         SFacadeMessage::MAIN_ADD_DISPATCHER_FOR_GAMEPROTOCOL);
        sendNotification(SLobbyState::LOBBY_VIEW_HIDE);
    } else if (type == "GetTableListByRanking_Res" && notification.body() && CLobbyProxy::find()) {
        sendNotification(SFacadeMessage::LOBBY_TABLELIST_CHANGE, notification.body());
    } else if (type == SFacadeMessage::MAIN_RESET_GNB_STATUS_BY_FULLSCREEN_STATUS) {
        sendNotification(type, notification.body());
    }
}

void CLobbyChangeMsgProxy::onDataLoaded() {
    sendNotification(CLobbyProxy::CLOBBY);
}

void CLobbyChangeMsgProxy::goHome(const STableExit* exit) {
    sendNotification(SFacadeMessage::TESSARO_LOADING, SLoadingRequest{std::string(SLoadingRequest::GAMETOHOME)});
    closeTable();
    sendNotification(SFacadeMessage::MAIN_SET_USER_LOCATION, SUserLocation{std::string(SDefine::STAGE_HOME)});
    CLeagueManager::GetInstance().AppointmentLeagueInfoReq();  // kept when the assets have arrived
    CMissionManager::getinstance().onGameOver();
    askForAssets();
    World::current().platform().sound.stopAll();
    sendNotification(SFacadeMessage::MAIN_CHANGEMSG, nullptr, SFacadeMessage::MAIN_REMOVE_DISPATCHER_FOR_GAMEPROTOCOL);
    if (exit) changeTo(*exit);
    arriveHome();
}

void CLobbyChangeMsgProxy::arriveHome() {
    sendNotification(SFacadeMessage::TYPE_EVENT_HOMESHOW);
    sendNotification(SFacadeMessage::TYPE_EVENT_SHOW_COMMONUI);
}

void CLobbyChangeMsgProxy::onLoginFail(const STableExit& exit) {
    const bool isServerChecked = std::ranges::count(serverCheckedCodes, exit.errorcode) > 0;
    if (exit.tableinfo) m_llTableUid = exit.tableinfo->m_llTUID;  // before the table empties its record
    m_iSeatIndex = CTableListManager::getInstance().gs_iSeatIndex();
    closeTable();
    const bool mayRetry = !isServerChecked && CGlobalInfo::getInstance().gs_iCountOfTryLogin() < mostLoginTries;
    mayRetry ? m_oLoginTimer.start() : giveUpLogin(isServerChecked);
}

void CLobbyChangeMsgProxy::retryLoginTimerListener() {
    ++CGlobalInfo::getInstance().gs_iCountOfTryLogin();
    m_oLoginTimer.reset();
    if (CLobbyProxy* const lobby = CLobbyProxy::find()) lobby->EnterTableByTableUID(m_llTableUid, m_iSeatIndex);
}

void CLobbyChangeMsgProxy::giveUpLogin(bool isServerChecked) {
    CGlobalInfo& global = CGlobalInfo::getInstance();
    global.gs_iCountOfTryLogin(0);
    sendNotification(SFacadeMessage::MAIN_SET_USER_LOCATION, SUserLocation{std::string(SDefine::STAGE_HOME)});
    if (isServerChecked) {
        sendNotification(SLobbyState::LOBBY_GAMESERVER_CHECKING);
    } else {
        const SLanguageInfo* const why =
            CLanguageContnesManager::getInstance().GetInfo("dialog_lobbymsg_fail_enter_table");
        sendNotification(SFacadeMessage::MAIN_ERROR_MESSAGE_ALERT, std::string(why ? why->text : ""),
                         SFacadeMessage::MAIN_ERROR_MESSAGE_SHOW_ALERT_DLG);
    }
    sendNotification(SFacadeMessage::LOBBY_CONTROLLER_MSG, std::string(global.gs_oMyInfo().gs_strGameId),
                     SFacadeMessage::LOBBY_CHANGEGAME_FROM_GAMEROOM);
    sendNotification(SFacadeMessage::MAIN_MESSAGE_OF_REGIST_DISPATCHER_FOR_GAMEPROTOCOL, nullptr,
                     SFacadeMessage::MAIN_REMOVE_DISPATCHER_FOR_GAMEPROTOCOL);
    arriveHome();  // which plays the lobby's music
    sendNotification(SFacadeMessage::MAIN_LOADINGCLOSE);
}

}  // namespace marovell
