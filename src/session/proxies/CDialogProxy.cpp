#include "session/proxies/CDialogProxy.h"

#include "VOZ/GDS/Tessaro/GetCoinMessageList_Req.h"
#include "VOZ/GDS/Tessaro/GetGameUserInfoEx_Res.h"
#include "VOZ/GDS/Tessaro/GetPrivateRoomInfoList_Res.h"
#include "VOZ/GDS/Tessaro/GetUserProfileInfo_Res.h"
#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SDefineSeqKey.h"
#include "core/SFacadeMessage.h"
#include "protocol/CommonConnector.h"
#include "resources/language/CLanguageContnesManager.h"

namespace marovell {

void CDialogProxy::Init() {
    CommonConnector& platform = *CApplicationFacade::getInstance().gs_oVOZConnector();
    platform.AddDispatcherFuncEx(*this, &CDialogProxy::onGetGameUserInfoExRes);
    platform.AddDispatcherFuncEx(*this, &CDialogProxy::onGetUserProfileInfoRes);
    platform.AddDispatcherFuncEx(*this, &CDialogProxy::onGetPrivateRoomInfoListRes);
    sendNotification(DIALOG_INIT);
    onGetInboxList_Req();
}

void CDialogProxy::onGetInboxList_Req() {
    VOZ::GDS::Tessaro::GetCoinMessageList_Req request;
    request.userKey.uid = CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strUID();
    CApplicationFacade::getInstance().gs_oVOZConnector()->Send(request);
}

template <class Answer>
void CDialogProxy::showProfile(const Answer& answer) {
    if (answer.errorCode == 0) {
        return sendNotification(SFacadeMessage::DIALOG_SHOW_DIALOG, Answer(answer), DIALOG_SHOW_PROFILE);
    }
    debug("ERROR", answer.GetMessageName(), " Error :", answer.errorCode);
    const SLanguageInfo* const why =
        CLanguageContnesManager::getInstance().GetInfo("dialog_alert_error_cannot_show_profile");
    reportError(why ? why->text : "");
}

void CDialogProxy::onGetGameUserInfoExRes(const VOZ::GDS::Tessaro::GetGameUserInfoEx_Res& answer) {
    showProfile(answer);
}

void CDialogProxy::onGetUserProfileInfoRes(const VOZ::GDS::Tessaro::GetUserProfileInfo_Res& answer) {
    showProfile(answer);
}

void CDialogProxy::onGetPrivateRoomInfoListRes(const VOZ::GDS::Tessaro::GetPrivateRoomInfoList_Res& answer) {
    if (answer.errorCode != 0) {
        return reportError("Cannot get Table List.\nError code : " + std::to_string(answer.errorCode));
    }
    if (answer.seqKey != SDefineSeqKey::SEQKEY_GET_PRIVATE_ROOM_INFOLIST_FOR_SHOWDIALOG) return;
    auto rooms = answer.privateRoomInfoList.privateRoomInfos;
    sendNotification(SFacadeMessage::DIALOG_SHOW_DIALOG, rooms, DIALOG_TYPE_FAVORITEROOM);
}

void CDialogProxy::reportError(std::string message) {
    sendNotification(SFacadeMessage::MAIN_ERROR_MESSAGE_ALERT, message,
                     SFacadeMessage::MAIN_ERROR_MESSAGE_SHOW_ALERT_DLG);
}

}  // namespace marovell
