#include "session/proxies/CJovChangeMsgProxy.h"

#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "state/bodies/SUserLocation.h"

namespace marovell {

void CJovChangeMsgProxy::ChangeStage(const Notification& notification) {
    const std::string& type = notification.type();
    if (type == SFacadeMessage::MAIN_LOADINGTOHOME) {
        sendNotification(SFacadeMessage::TESSARO_HOME);
    } else if (type == SFacadeMessage::MAIN_MYINFOUPDATE_USING_GLOBALINFO) {
        sendNotification(type);
    } else if (type == SFacadeMessage::DIALOG_SHOW_USER_PROFILE) {
        sendNotification(SFacadeMessage::DIALOG_PROFILEOPEN, BigInt(notification.body<std::string>()));
    } else if (type == SFacadeMessage::DIALOG_SHOW_USER_PRIVATE_ROOM ||
               type == SFacadeMessage::DIALOG_SHOW_USER_PRIVATE_ROOM_TUTORIAL) {
        sendNotification(SFacadeMessage::DIALOG_MYROOMOPEN, BigInt(notification.body<std::string>()));
    } else if (type == MAIN_LOGINTOLOADING) {
        sendNotification("mainloading");
        setLocation(SDefine::STAGE_LOADING);
    } else if (type == MAIN_LOBBYTOHOME) {
        leaveLobby();
    }
}

void CJovChangeMsgProxy::leaveLobby() {
    CGlobalInfo& global = CGlobalInfo::getInstance();
    global.gs_strCurrentStage(SDefine::STAGE_HOME);
    sendNotification(SFacadeMessage::MAIN_RELEASE_LOBBY);
    global.gs_oMyInfo().gs_strGameId.clear();
    global.gs_strCurrentGameID("");
    sendNotification("mainhome");
    setLocation(SDefine::STAGE_HOME);
}

void CJovChangeMsgProxy::setLocation(std::string_view stage) {
    sendNotification(SFacadeMessage::MAIN_SET_USER_LOCATION, SUserLocation{std::string(stage)});
}

}  // namespace marovell
