#include "session/CJovModel.h"

#include "VOZ/Common/AliveCheck_Res.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "core/records/SMoneyUpdate.h"
#include "session/CSocketModel.h"
#include "session/FirstPageAlert.h"
#include "session/MoneyPush.h"

namespace marovell {
namespace {

bool isAtTable() {
    return CGlobalInfo::getInstance().gs_strCurrentStage() == SDefine::STAGE_GAME;
}

}  // namespace

CJovModel::CJovModel(CommonConnector& platform) : m_oVOZConnector(platform) {
    platform.AddDispatcherFuncEx(*this, &CJovModel::onAliveCheck);
    platform.AddDispatcherFuncEx(*this, &CJovModel::onUpdateUserPotNoti);
    platform.AddDispatcherFuncEx(*this, &CJovModel::onUpdateSBKeyInfoNoti);
    platform.AddDispatcherFuncEx(*this, &CJovModel::onUpdateUserLevelExpNoti);
    platform.AddDispatcherFuncEx(*this, &CJovModel::onBanishUserNtf);
    platform.AddDispatcherFuncEx(*this, &CJovModel::onPing_Ntf);
}

void CJovModel::onAliveCheck(const VOZ::Common::AliveCheck_Req& probe) {
    VOZ::Common::AliveCheck_Res echo;
    echo.tick = probe.tick;
    m_oVOZConnector.Send(echo);
}

void CJovModel::onPing_Ntf(const VOZ::Common::Ping_Ntf& delay) {
    CGlobalInfo::getInstance().gs_iNetworkPing(static_cast<int>(delay.ping));
}

void CJovModel::onBanishUserNtf(const VOZ::Common::BanishUser_Ntf& banishment) {
    constexpr int signedInElsewhere = 1;
    if (banishment.banishType != signedInElsewhere || !CSocketModel::isFirstToTell()) return;
    CGlobalInfo& global = CGlobalInfo::getInstance();
    if (!global.gs_bAppActivated()) return global.gs_bErrorDuplicatedLogin(true);
    const std::string message(SFacadeMessage::MAIN_ERROR_MESSAGE_DUPLICATE_CONNECT);
    FirstPageAlert::show(message, message);
}

void CJovModel::onUpdateUserPotNoti(const VOZ::UserManager::OnUptateUserPot_Noti& push) {
    debug("LOG1", "onUpdatePotNotiInfo");
    CGlobalInfo::getInstance().gs_llRecentPotMoneyFromServer(push.notiInfo.totPotMoney.gs_strNumber());
    SMoneyUpdate update{isAtTable() ? MoneyPush::atTable(push.notiInfo) : MoneyPush::awayFromTable(push.notiInfo)};
    if (update.updatemoney == 0) return;
    sendNotification(SFacadeMessage::MAIN_REFRESH_MYMONEY, update);
    if (!isAtTable()) return;
    sendNotification(SFacadeMessage::MAIN_TO_GAME_NOTI, update.updatemoney,
                     SFacadeMessage::MAIN_SET_MONEY_TYPE_REFRESH_IN_GAME);
}

void CJovModel::onUpdateSBKeyInfoNoti(const VOZ::UserManager::OnUpdateSBKeyInfo_Noti&) {
    debug("LOG1", "onUpdateSBKeyInfoNoti");
}

// The table shows levels in its own time.
void CJovModel::onUpdateUserLevelExpNoti(const VOZ::UserManager::OnUpdateUserLevelExp_Noti& push) {
    if (isAtTable()) return;
    SMyInfo& player = CGlobalInfo::getInstance().gs_oMyInfo();
    player.gs_strLevel = std::to_string(push.notiInfo.info.level);
    player.gs_llLevelExp.setValueFromAny(push.notiInfo.info.exp.gs_strNumber());
    sendNotification(SFacadeMessage::MAIN_REFRESH_MYLEVELUP);
}

}  // namespace marovell
