/*
 * Turns the type of a stage notification into a step of the visit to a blackjack table. A joined
 * table opens the screen, and received room information registers the VOZ notification proxy and
 * has the model add its game handlers. A change of game only sends the exit request here; the way
 * home is taken when its own type arrives. That way closes the game socket and tells the lobby
 * which table record and error code to go on with. The table's proxy is looked up for each
 * notification and may be absent.
 */
#include "tablemodel/CBlackjackChangeMsgProxy.h"

#include "base/CDebug.h"
#include "base/TextParts.h"
#include "core/CApplicationFacade.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "core/SLobbyState.h"
#include "core/WaitingAnimation.h"
#include "core/records/STableInfo.h"
#include "mvc/ProxyCommand.h"
#include "protocol/CommonConnector.h"
#include "state/bodies/STableExit.h"
#include "state/bodies/SUserLocation.h"
#include "tablemodel/CBlackjackProxy.h"
#include "tablemodel/CBlackjackVOZNotiProxy.h"
#include "tablemodel/TableVisit.h"

namespace marovell {

namespace {

using CBlackjackVOZNotiCommand = ProxyCommand<CBlackjackVOZNotiProxy, &CBlackjackVOZNotiProxy::NotiMessage>;

// Text is tried first, then a number. A body that holds neither gives 0, which goHome takes for a
// way home without an error.
int errorCodeOf(const Body& body) {
    if (const auto* text = body.as<std::string>()) return numberOrZero(*text);
    return body.as<int>() ? *body.as<int>() : 0;
}

}  // namespace

void CBlackjackChangeMsgProxy::ChangeStage(const Notification& notification) {
    CApplicationFacade& facade = CApplicationFacade::getInstance();
    auto* const table = facade.retrieveProxy<CBlackjackProxy>(CBlackjackProxy::NAME);
    const std::string& type = notification.type();
    // Handled before the check for a table, because goHome has to close the socket even when the
    // table's proxy is gone.
    if (type == SFacadeMessage::GAMECOMMON_GAMETOHOME) return goHome(table, notification.body());
    if (!table) return;

    if (type == SFacadeMessage::GAMECOMMON_HOMETOGAME) {
        openScreen(*table);
    } else if (type == CBlackjackProxy::GAMEINTOOK_ROOMINFORECEIVED) {
        // The model raises this type from its room information handler, so the handlers for the
        // hand itself are added only after the room is known.
        facade.registerCommand<CBlackjackVOZNotiCommand>(SFacadeMessage::MAIN_TO_GAME_NOTI);
        facade.registerProxy(std::make_shared<CBlackjackVOZNotiProxy>());
        table->gs_oGameModel().SetGameConnector();
    } else if (type == SFacadeMessage::GAMECOMMON_EXTERNCHANGEGAME) {
        table->gs_oGameModel().sendExitRoom();
    } else if (type == SFacadeMessage::MAIN_RESET_GNB_STATUS_BY_FULLSCREEN_STATUS) {
        sendNotification(CBlackjackProxy::MAINTOGAME_FULLSCREENCHANGE, notification.body());
    }
}

void CBlackjackChangeMsgProxy::openScreen(const CBlackjackProxy& table) {
    sendNotification(
        SFacadeMessage::MAIN_SET_USER_LOCATION,
        SUserLocation{std::string(SDefine::STAGE_GAME), table.gs_oCurrentTableInfo()->m_llTUID.toString()});
    WaitingAnimation::leaveScreen();
    sendNotification(SLobbyState::LOBBY_VIEW_HIDE);
    sendNotification(TableVisit::BLACKJACK_GAME);
}

void CBlackjackChangeMsgProxy::goHome(const CBlackjackProxy* table, const Body& error) {
    if (const auto& connection = CApplicationFacade::getInstance().gs_oGameSock()) connection->close();
    if (!table) return debug("ERROR", "BLACKJACK_GAMETOLOBBY - oGameProxy is missing");

    // With code 302 the lobby gets the current table and the code; with 0 or a negative code it
    // gets the table to change to, which may be null.
    if (const int code = errorCodeOf(error); code > 0) {
        sendNotification(SFacadeMessage::LOBBY_CHANGEMSG,
                         STableExit{table->gs_strChangeGameId(), table->gs_oCurrentTableInfo(), code},
                         SFacadeMessage::LOBBY_GAMETOHOME_BY_LOGINFAIL);
    } else {
        sendNotification(SFacadeMessage::LOBBY_CHANGEMSG,
                         STableExit{table->gs_strChangeGameId(), table->gs_oGameChangeTableInfo()},
                         SFacadeMessage::LOBBY_GAMETOHOME);
    }
}

}  // namespace marovell
