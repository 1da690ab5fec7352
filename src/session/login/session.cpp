// The first steps of the sign-in: which platform server, a session there, the proof who the player is, his records.
#include "GLSServer/GMS_ServerListEx_Ans.h"
#include "GLSServer/GMS_ServerListEx_Req.h"
#include "VOZ/Auth/Auth_Req.h"
#include "VOZ/Auth/Auth_Res.h"
#include "VOZ/Common/InitSession_Req.h"
#include "VOZ/Common/InitSession_Res.h"
#include "VOZ/GDS/Tessaro/GetGameUserAssetInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetGameUserMaster_Req.h"
#include "VOZ/GDS/Tessaro/GetGameUserMaster_Res.h"
#include "VOZ/GDS/Tessaro/SetWebAccessTime_Dlv.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SDefineSeqKey.h"
#include "core/SFacadeMessage.h"
#include "core/ShownChips.h"
#include "protocol/CommonConnector.h"
#include "session/CLeagueManager.h"
#include "session/CLogInModel.h"
#include "session/FirstPageAlert.h"
#include "state/CMissionManager.h"
#include "state/TutorialStatus.h"

namespace marovell {

using namespace VOZ::GDS::Tessaro;

bool CLogInModel::OnReqVOZListHandler() {
    GLSServer::GMS_ServerListEx_Req request;
    request.nRequestServerCmdType = SERVERQUERY_BALANCED;
    request.nMaxServer = 1;
    request.nKind = SERVERCODE_VOZ;
    return m_oGLSConnector->Send(request);
}

void CLogInModel::onPacketVOZServerListExAns(const GLSServer::GMS_ServerListEx_Ans& answer) {
    if (isRefused(Step::serverList, answer.nLastError)) return;
    const auto server = std::ranges::find(answer.sv_list, SERVERCODE_VOZ, &GLSServer::ServerStatusEx::nKind);
    if (server == answer.sv_list.end()) {
        debug("LOG1", "voz info: no server");
        CGlobalInfo::getInstance().gs_strNetworkState(SDefine::STAGE_GMS_SERVERLISTEX_REQ_FAIL);
        return FirstPageAlert::show("essserverlistex_ans fail");
    }
    debug("LOG1", "voz info: ", server->strIP, ":", server->nPort);
    m_oGLSConnector->close();
    connectVozAndReqAuth(*server);
}

// The host is a setting; the list tells only the port.
void CLogInModel::connectVozAndReqAuth(const GLSServer::ServerStatusEx& server) {
    CGlobalInfo& global = CGlobalInfo::getInstance();
    global.gs_strNetworkState(SDefine::STAGE_VOZ_CONNECT_START);
    const bool isTried = m_oVOZConnector->Connect(global.gs_strVozServerIp(), server.nPort,
                                                  {*this, [this] { goOnAfter(Step::serverList); }});
    if (!isTried) FirstPageAlert::show("VOZServer Connection failed");
}

bool CLogInModel::OnVOZConnectHandler() {
    VOZ::Common::InitSession_Req request;
    request.uid = ownUid();
    return send(request);
}

void CLogInModel::onInitVozSessionRes(const VOZ::Common::InitSession_Res& answer) {
    if (!isRefused(Step::session, answer.errorCode)) goOnAfter(Step::session);
}

bool CLogInModel::sendAuthReq() {
    const SAppInfo& app = CGlobalInfo::getInstance().gs_oMobileAppInfo();
    VOZ::Auth::Auth_Req request;
    request.seqKey = 1;
    request.uid = ownUid();
    request.accessToken = app.gs_strhurnAccessToken;
    request.marketType = app.gs_iStoreType;
    return send(request);
}

void CLogInModel::onPacketAuthRes(const VOZ::Auth::Auth_Res& answer) {
    if (isRefused(Step::proof, answer.errorCode)) return;
    CGlobalInfo& global = CGlobalInfo::getInstance();
    auto access = ownRequest<SetWebAccessTime_Dlv>();
    access.webAccessTime = static_cast<std::uint32_t>(Int64(global.gs_oMobileAppInfo().gs_nWebAccessKey).bits());
    send(access);
    global.gs_strHurnUID(answer.uid.toString());
    goOnAfter(Step::proof);
}

bool CLogInModel::sendGetGameUserMasterReq() {
    return send(ownRequest<GetGameUserMaster_Req>());
}

void CLogInModel::onGetGameUserMasterRes(const GetGameUserMaster_Res& answer) {
    if (isRefused(Step::master, answer.errorCode)) return;
    const auto& master = answer.gameUserMaster;
    SMyInfo& player = CGlobalInfo::getInstance().gs_oMyInfo();
    player.gs_iVerified = master.verified;
    player.gs_strBirthday = master.birthday;
    player.gs_strEmail = master.email;
    player.gs_strFbid = master.userId.fbid;
    player.gs_strFirstName = master.firstname;
    player.gs_strLastName = master.lastname;
    player.gs_strLink = master.link;
    player.gs_strLocale = master.locale;
    player.gs_strName = player.gs_strUserName = master.userId.name;
    player.gs_strUpdatedDate = master.updateddate;
    player.gs_iAccountSite = master.userId.accountSite;
    goOnAfter(Step::master);
}

bool CLogInModel::sendGetGameUserAssetInfoReq() {
    return ShownChips::getInstance().read(SDefineSeqKey::SEQKEY_GET_MY_ASSET_INFO_IN_LOGIN);
}

// Others ask for the assets, too, when they want the shown ones refreshed.
void CLogInModel::onGetGameUserAssetInfoRes(const GetGameUserAssetInfo_Res& answer) {
    if (ShownChips::getInstance().take(answer) || isRefused(Step::assets, answer.errorCode)) return;
    const auto& assets = answer.gameUserAssetInfo;
    SMyInfo& player = CGlobalInfo::getInstance().gs_oMyInfo();
    player.gs_llTotalMoney.setValueFromAny(assets.totalMoney.gs_strNumber());
    player.gs_llLevelExp.setValueFromAny(assets.exp.gs_strNumber());
    player.gs_llMinLevelExp.setValueFromAny(assets.minLevelExp.gs_strNumber());
    player.gs_llMaxLevelExp.setValueFromAny(assets.maxLevelExp.gs_strNumber());
    player.gs_strLevel = std::to_string(assets.level);

    if (awaitsTutorialReward()) sendNotification(SFacadeMessage::MAIN_SET_MYMONEY, player.gs_llTotalMoney);

    if (answer.seqKey == SDefineSeqKey::SEQKEY_GET_MY_ASSET_INFO_IN_LOGIN) {
        showProgress(4);
        goOnAfter(Step::assets);
    } else if (answer.seqKey == SDefineSeqKey::SEQKEY_GET_MY_ASSET_INFO_FOR_REFRESH_MYINFO) {
        sendNotification(SFacadeMessage::MAIN_CHANGEMSG, nullptr, SFacadeMessage::MAIN_MYINFOUPDATE_USING_GLOBALINFO);
        CMissionManager::getinstance().onAssetsRefreshed();
    }
    CLeagueManager::GetInstance().CheckAppointmentLeagueInfoReq();
}

}  // namespace marovell
