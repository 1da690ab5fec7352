#pragma once

#include "GLSServer/GMS_ServerListEx_Ans.h"
#include "VOZ/Auth/Auth_Res.h"
#include "VOZ/Common/InitSession_Res.h"
#include "VOZ/GDS/Tessaro/GetGameUserAssetInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetGameUserMaster_Res.h"
#include "mvc/Notifier.h"
#include "protocol/CommonConnector.h"

namespace marovell {

// Signs the player in on the platform server, which the server list names, and reads his records. Each answer sends the
// next request, from the top of this class to its end. A step that fails, or whose answer can't be read, ends on an
// alert that leads back to the sign-in page. There is no time-out: on an open connection every request is answered.
class CLogInModel : public Owner, Notifier {
public:
    CLogInModel(CommonConnector& serverList, CommonConnector& platform);

    void GLSConnect();

private:
    void OnReqVOZListHandler();
    void onPacketVOZServerListExAns(const GLSServer::GMS_ServerListEx_Ans& answer);
    void connectVozAndReqAuth(const GLSServer::ServerStatusEx& server);
    void OnVOZConnectHandler();
    void onInitVozSessionRes(const VOZ::Common::InitSession_Res& answer);
    void onPacketAuthRes(const VOZ::Auth::Auth_Res& answer);
    void onGetGameUserMasterRes(const VOZ::GDS::Tessaro::GetGameUserMaster_Res& answer);
    void onGetGameUserAssetInfoRes(const VOZ::GDS::Tessaro::GetGameUserAssetInfo_Res& answer);
    void showHome();
    void onUnreadable(const std::string& why);

    CommonConnector& m_oGLSConnector;
    CommonConnector& m_oVOZConnector;
};

}  // namespace marovell
