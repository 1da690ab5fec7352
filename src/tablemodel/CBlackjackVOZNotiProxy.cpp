/*
 * Passes news from the rest of the game into a running blackjack table. Each message looks the
 * table's proxy up afresh and is dropped while none is registered. Bought money changes my record
 * and then goes to the screen, refreshes are sent on under the table's own names, and a table
 * change is stored before the exit is requested.
 */
#include "tablemodel/CBlackjackVOZNotiProxy.h"

#include "base/CDebug.h"
#include "core/CApplicationFacade.h"
#include "core/SFacadeMessage.h"
#include "tablemodel/CBlackjackProxy.h"

namespace marovell {

namespace {

void creditAtTable(CBlackjackProxy& table, BigInt amount) {
    debug("LOG6", "SFacadeMessage.MAIN_GET_PURCHASE_MONEY Money:", amount);
    if (const auto me = table.gs_oGameModel().gs_myUserinfo()) {
        me->SetPlayingMoney(me->gs_llPlayingMoney + amount);
        me->SetTotalMoney(me->gs_llTotalMoney + amount);
    }
    table.sendNotification(CBlackjackProxy::MAINTOGAME_VOZ_UPDATEMONEY, amount);
}

}  // namespace

void CBlackjackVOZNotiProxy::NotiMessage(const Notification& notification) {
    auto* const table = CApplicationFacade::getInstance().retrieveProxy<CBlackjackProxy>(CBlackjackProxy::NAME);
    if (!table) return;
    const std::string& type = notification.type();
    if (type == SFacadeMessage::MAIN_SET_MONEY_TYPE_REFRESH_IN_GAME) {
        creditAtTable(*table, notification.body<BigInt>());
    } else if (type == SFacadeMessage::MAIN_GET_LEVELUP_REFRESH) {
        sendNotification(CBlackjackProxy::LEVELUP_REFRESH);
    } else if (type == SFacadeMessage::MAIN_GET_MISSION_REFRESH) {
        sendNotification(CBlackjackProxy::MISSION_REFRESH);
    } else if (type == SFacadeMessage::MAIN_CHANGE_LANGUAGE) {
        debug("LOG6", "SFacadeMessage.MAIN_CHANGE_LANGUAGE");
        sendNotification(SFacadeMessage::MAIN_CHANGE_LANGUAGE);
    } else if (type == SFacadeMessage::MAIN_SEND_JOINTABLE_MSG_TO_GAMEOBJECT) {
        table->gs_oGameChangeTableInfo(notification.body<std::shared_ptr<STableInfo>>());
        table->gs_oGameModel().sendExitRoom();
    }
}

}  // namespace marovell
