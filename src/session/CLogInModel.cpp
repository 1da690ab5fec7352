#include "session/CLogInModel.h"

#include <algorithm>

#include "GLSServer/GMS_ServerListEx_Req.h"
#include "VOZ/Auth/Auth_Req.h"
#include "VOZ/Common/InitSession_Req.h"
#include "VOZ/GDS/Tessaro/GetGameUserAssetInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetGameUserMaster_Req.h"
#include "VOZ/GDS/Tessaro/SetWebAccessTime_Dlv.h"
#include "core/CGlobalInfo.h"
#include "core/CTutorialInfoManager.h"
#include "core/SFacadeMessage.h"
#include "resources/text/LocalizedText.h"
#include "session/FirstPageAlert.h"

namespace marovell {
namespace {

using namespace GLSServer;
using namespace VOZ::Auth;
using namespace VOZ::Common;
using namespace VOZ::GDS::Tessaro;

constexpr int SERVERQUERY_BALANCED = 0;
constexpr int SERVERCODE_VOZ = 1501;
constexpr int alreadyConnected = 786695;  // as an error code

// What an asset request is for.
constexpr int forSignIn = 9, forRefresh = 10;

const SAppInfo& app() {
    return CGlobalInfo::getInstance().gs_oMobileAppInfo();
}

Int64 ownUid() {
    return Int64(app().gs_strUID());
}

std::string connectionError(const std::string& errorCode = {}) {
    const LocalizedText& texts = LocalizedText::GetInstance();
    return texts.Get("153") + errorCode + "\n" + texts.Get("156");
}

void sendOrTell(CommonConnector& connector, const IKivMsg& request, const std::string& failure) {
    if (!connector.Send(request)) FirstPageAlert::show(failure);
}

}  // namespace

CLogInModel::CLogInModel(CommonConnector& serverList, CommonConnector& platform)
    : m_oGLSConnector(serverList), m_oVOZConnector(platform) {
    serverList.AddDispatcherFuncEx(*this, &CLogInModel::onPacketVOZServerListExAns);
    platform.AddDispatcherFuncEx(*this, &CLogInModel::onInitVozSessionRes);
    platform.AddDispatcherFuncEx(*this, &CLogInModel::onPacketAuthRes);
    platform.AddDispatcherFuncEx(*this, &CLogInModel::onGetGameUserMasterRes);
    platform.AddDispatcherFuncEx(*this, &CLogInModel::onGetGameUserAssetInfoRes);
}

void CLogInModel::GLSConnect() {
    for (CommonConnector* const connector : {&m_oGLSConnector, &m_oVOZConnector}) {
        connector->setFramingErrorCallback({*this, [this](const std::string& why) { onUnreadable(why); }});
    }
    m_oGLSConnector.Connect(app().gs_strGLSServerIP, static_cast<std::uint16_t>(app().gs_iGLSServerPort),
                            {*this, [this] { OnReqVOZListHandler(); }});
}

void CLogInModel::OnReqVOZListHandler() {
    GMS_ServerListEx_Req request;
    request.nRequestServerCmdType = SERVERQUERY_BALANCED;
    request.nMaxServer = 1;
    request.nKind = SERVERCODE_VOZ;
    sendOrTell(m_oGLSConnector, request, "93%_glssend fail-GMS_ServerListEx_Req");
}

void CLogInModel::onPacketVOZServerListExAns(const GMS_ServerListEx_Ans& answer) {
    if (answer.nLastError != 0) {
        return FirstPageAlert::show("93%_essserverlistex_ans fail :" + std::to_string(answer.nLastError));
    }
    const auto server = std::ranges::find(answer.sv_list, SERVERCODE_VOZ, &ServerStatusEx::nKind);
    if (server == answer.sv_list.end()) {
        debug("LOG1", "voz info: no server");
        return FirstPageAlert::show("essserverlistex_ans fail");
    }
    debug("LOG1", "voz info: ", server->strIP, ":", server->nPort);
    m_oGLSConnector.close();
    connectVozAndReqAuth(*server);
}

// The host is a setting; the list tells only the port.
void CLogInModel::connectVozAndReqAuth(const ServerStatusEx& server) {
    const auto port = static_cast<std::uint16_t>(server.nPort);
    if (port != server.nPort) return FirstPageAlert::show("VOZServer Connection failed");
    m_oVOZConnector.Connect(CGlobalInfo::getInstance().gs_strVozServerIp(), port,
                            {*this, [this] { OnVOZConnectHandler(); }});
}

void CLogInModel::OnVOZConnectHandler() {
    InitSession_Req request;
    request.uid = ownUid();
    sendOrTell(m_oVOZConnector, request, "93%_essinitsessionreq fail Send failed");
}

void CLogInModel::onInitVozSessionRes(const InitSession_Res& answer) {
    if (answer.errorCode != 0) {
        return FirstPageAlert::show("93%_essinitsessionres fail :" + std::to_string(answer.errorCode));
    }
    Auth_Req request;
    request.seqKey = 1;
    request.uid = ownUid();
    request.accessToken = app().gs_strhurnAccessToken;
    request.marketType = app().gs_iStoreType;
    sendOrTell(m_oVOZConnector, request, "94%_essauthreq fail");
}

void CLogInModel::onPacketAuthRes(const Auth_Res& answer) {
    if (answer.errorCode == alreadyConnected) return FirstPageAlert::show("DUPLICATE_CONNECT");
    if (answer.errorCode != 0) {
        return FirstPageAlert::show("94%_essauthres fail" + std::to_string(answer.errorCode));
    }
    CGlobalInfo::getInstance().gs_strHurnUID(answer.uid.toString());

    SetWebAccessTime_Dlv access;
    access.userKey.uid = ownUid();
    access.webAccessTime = static_cast<std::uint32_t>(app().gs_nWebAccessKey);
    m_oVOZConnector.Send(access);

    GetGameUserMaster_Req request;
    request.userKey.uid = ownUid();
    sendOrTell(m_oVOZConnector, request, connectionError());
}

void CLogInModel::onGetGameUserMasterRes(const GetGameUserMaster_Res& answer) {
    if (answer.errorCode != 0) return FirstPageAlert::show(connectionError(std::to_string(answer.errorCode)));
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

    GetGameUserAssetInfo_Req request;
    request.seqKey = forSignIn;
    request.userKey.uid = ownUid();
    sendOrTell(m_oVOZConnector, request, connectionError());
}

// Others ask for the assets, too, when they want the shown ones refreshed.
void CLogInModel::onGetGameUserAssetInfoRes(const GetGameUserAssetInfo_Res& answer) {
    if (answer.errorCode != 0) return FirstPageAlert::show(connectionError(std::to_string(answer.errorCode)));
    const auto& assets = answer.gameUserAssetInfo;
    SMyInfo& player = CGlobalInfo::getInstance().gs_oMyInfo();
    player.gs_llTotalMoney.setValueFromAny(assets.totalMoney.gs_strNumber());
    player.gs_llLevelExp.setValueFromAny(assets.exp.gs_strNumber());
    player.gs_llMinLevelExp.setValueFromAny(assets.minLevelExp.gs_strNumber());
    player.gs_llMaxLevelExp.setValueFromAny(assets.maxLevelExp.gs_strNumber());
    player.gs_strLevel = std::to_string(assets.level);

    const int tutorial =
        CTutorialInfoManager::getInstance().getTutorialStatus(CTutorialInfoManager::TUTORIAL_TYPE_BLACKJACK);
    if (tutorial == CTutorialInfoManager::TUTORIAL_STATUS_INGAME ||
        tutorial == CTutorialInfoManager::TUTORIAL_STATUS_RESULT) {
        sendNotification(SFacadeMessage::MAIN_SET_MYMONEY, player.gs_llTotalMoney);
    }

    if (answer.seqKey == forSignIn) showHome();
    if (answer.seqKey == forRefresh) {
        sendNotification(SFacadeMessage::MAIN_CHANGEMSG, nullptr, SFacadeMessage::MAIN_MYINFOUPDATE_USING_GLOBALINFO);
    }
}

void CLogInModel::showHome() {
    m_oVOZConnector.setFramingErrorCallback({});  // from now on no step waits for an answer
    std::string text = LocalizedText::GetInstance().Get("4");
    sendNotification(SFacadeMessage::DIALOG_LOADING_DATAUPDATE, text);
    sendNotification(SFacadeMessage::GAMECOMMON_CHANGEMSG, nullptr, SFacadeMessage::MAIN_LOADINGTOHOME);
}

void CLogInModel::onUnreadable(const std::string& why) {
    debug("ERROR", why);
    m_oGLSConnector.close();
    m_oVOZConnector.close();
    FirstPageAlert::show(connectionError());
}

}  // namespace marovell
