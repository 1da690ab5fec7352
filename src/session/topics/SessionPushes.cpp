/*
 * Handles what the platform server sends unasked. A probe is answered at once; the other pushes
 * are written to CGlobalInfo, passed on as notifications, or both, with the stored values set
 * first so that listeners read the new ones. What is done with chips and levels depends on whether
 * the player is at a table. A banishment leads to an alert, or to a flag while the app is not
 * active.
 */
#include "session/topics/SessionPushes.h"

#include "GDS/Tessaro/AdminRealTimeMsg_Req.h"
#include "GDS/Tessaro/NotiInfo.h"
#include "VOZ/Common/AliveCheck_Req.h"
#include "VOZ/Common/AliveCheck_Res.h"
#include "VOZ/Common/BanishUser_Ntf.h"
#include "VOZ/Common/Ping_Ntf.h"
#include "VOZ/UserManager/OnUpdateSBKeyInfo_Noti.h"
#include "VOZ/UserManager/OnUpdateUserLevelExp_Noti.h"
#include "VOZ/UserManager/OnUptateUserPot_Noti.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "core/WebAnswer.h"
#include "core/records/SMoneyUpdate.h"
#include "session/CSocketModel.h"
#include "session/FirstPageAlert.h"
#include "session/topics/MoneyPush.h"

namespace marovell {

SessionPushes::SessionPushes() {
    hear(*this, &SessionPushes::onAliveCheck, &SessionPushes::onPing_Ntf, &SessionPushes::onBanishUserNtf,
         &SessionPushes::onVozNotifyFromVozServer, &SessionPushes::OnAdminRealTimeMsg_Res,
         &SessionPushes::onUpdateUserPotNoti, &SessionPushes::onUpdateSBKeyInfoNoti,
         &SessionPushes::onUpdateUserLevelExpNoti);
}

void SessionPushes::onAliveCheck(const VOZ::Common::AliveCheck_Req& probe) {
    VOZ::Common::AliveCheck_Res echo;
    // The tick goes back unchanged, so that the echo belongs to its probe.
    echo.tick = probe.tick;
    send(echo);
}

void SessionPushes::onPing_Ntf(const VOZ::Common::Ping_Ntf& delay) {
    CGlobalInfo::getInstance().gs_iNetworkPing(static_cast<int>(delay.ping));
}

void SessionPushes::onBanishUserNtf(const VOZ::Common::BanishUser_Ntf& banishment) {
    constexpr int signedInElsewhere = 1;
    // The order matters: isFirstToTell() is asked only when the type is 1, so other banishments
    // never reach it.
    if (banishment.banishType != signedInElsewhere || !CSocketModel::isFirstToTell()) return;
    CGlobalInfo& global = CGlobalInfo::getInstance();
    // While the app is not active just the flag is set, and no alert is shown from here.
    if (!global.gs_bAppActivated()) return global.gs_bErrorDuplicatedLogin(true);
    const std::string message(SFacadeMessage::MAIN_ERROR_MESSAGE_DUPLICATE_CONNECT);
    FirstPageAlert::show(message, message);
}

void SessionPushes::onVozNotifyFromVozServer(const GDS::Tessaro::NotiInfo& notice) {
    debug("LOG1", "onVozNotifyFromVozServer()!!");
    WebAnswer content(notice.notiJsonMsg);
    // A notice that is not JSON is logged and dropped, so listeners get readable content only. The
    // id travels as the notification's type: notice 12 comes as "12".
    if (!content.isJson()) return debug("LOG1", "The notice ", notice.notiMsgId, " can't be read");
    sendNotification(SFacadeMessage::MAIN_VOZ_NOTI_FROM_ESSSERVER, content, std::to_string(notice.notiMsgId));
}

void SessionPushes::OnAdminRealTimeMsg_Res(const GDS::Tessaro::AdminRealTimeMsg_Req& notice) {
    sendNotification(SFacadeMessage::DIALOG_SHOW_NOTIFICATION, std::string(notice.message));
}

void SessionPushes::onUpdateUserPotNoti(const VOZ::UserManager::OnUptateUserPot_Noti& push) {
    debug("LOG1", "onUpdatePotNotiInfo");
    CGlobalInfo& global = CGlobalInfo::getInstance();
    // Stored before the amount is looked at, so the total is up to date even when nothing is to be
    // shown at once.
    global.gs_llRecentPotMoneyFromServer(push.notiInfo.totPotMoney.gs_strNumber());
    SMoneyUpdate update{global.isAtTable() ? MoneyPush::atTable(push.notiInfo)
                                           : MoneyPush::awayFromTable(push.notiInfo)};
    // If a push is wholly left to the screen that pays it out, the amount is 0 and nobody is
    // notified.
    if (update.updatemoney == 0) return;
    sendNotification(SFacadeMessage::MAIN_REFRESH_MYMONEY, update);
    if (!global.isAtTable() || global.gs_bRoundTournament()) return;  // a stack is not the wallet
    // A table outside a round tournament is told as well: for 500 chips it gets 500 as the body,
    // after MAIN_REFRESH_MYMONEY has gone out with the same amount.
    sendNotification(SFacadeMessage::MAIN_TO_GAME_NOTI, update.updatemoney,
                     SFacadeMessage::MAIN_SET_MONEY_TYPE_REFRESH_IN_GAME);
}

void SessionPushes::onUpdateSBKeyInfoNoti(const VOZ::UserManager::OnUpdateSBKeyInfo_Noti&) {
    debug("LOG1", "onUpdateSBKeyInfoNoti");
}

// The table shows levels in its own time. Elsewhere it is a hand that he has left.
void SessionPushes::onUpdateUserLevelExpNoti(const VOZ::UserManager::OnUpdateUserLevelExp_Noti& push) {
    if (CGlobalInfo::getInstance().isAtTable()) return;
    // A reference to the shared record, so both values are in place before the notification, which
    // carries none itself.
    SMyInfo& player = CGlobalInfo::getInstance().gs_oMyInfo();
    player.gs_strLevel = std::to_string(push.notiInfo.info.level);
    player.gs_llLevelExp.setValueFromAny(push.notiInfo.info.exp.gs_strNumber());
    sendNotification(SFacadeMessage::MAIN_REFRESH_MYLEVELUP);
}

}  // namespace marovell
