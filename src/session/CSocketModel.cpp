#include "session/CSocketModel.h"

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "session/FirstPageAlert.h"

namespace marovell {

CSocketModel::CSocketModel()
    : m_oGLSConnector(connector("GLSConnect", &CSocketModel::OnGLSNetworkDisconnected, "GLSServer IO Error")),
      m_oVOZConnector(connector("VOZConnect", &CSocketModel::OnVOZNetworkDisconnected, "Network connection was lost.")),
      m_oGameSock(connector("GameServerConnect", &CSocketModel::OnGameNetworkClose, "Network connection was lost.")) {
    CApplicationFacade& facade = CApplicationFacade::getInstance();
    facade.gs_oGLSConnector(m_oGLSConnector);
    facade.gs_oVOZConnector(m_oVOZConnector);
    facade.gs_oGameSock(m_oGameSock);
}

std::shared_ptr<CommonConnector> CSocketModel::connector(const char* name, void (CSocketModel::*disconnected)(),
                                                         const char* errorMessage) {
    const auto made = std::make_shared<CommonConnector>(name);
    const auto onError = [name, errorMessage] {
        debug("ASSERT", name, " has failed");
        FirstPageAlert::show(errorMessage);
    };
    const auto onUnreadable = [onError, &made = *made](const std::string& why) {
        debug("ERROR", why);
        made.close();
        onError();
    };
    made->setFramingErrorCallback({*this, onUnreadable});
    made->SetOnDisconnected({*this, [this, disconnected] { (this->*disconnected)(); }});
    made->setIOErrorCallback({*this, onError});
    return made;
}

void CSocketModel::OnGLSNetworkDisconnected() {
    debug("COMMAND", "The server list has hung up");
    tellLoss(SFacadeMessage::MAIN_SOCKET_CLOSE_GLS);
}

bool CSocketModel::isFirstToTell() {
    std::uint32_t& state = CGlobalInfo::getInstance().gs_oMyInfo().gs_uiConnectState;
    return std::exchange(state, SDefine::MY_SOCKET_STATE_DISCONNECT) != SDefine::MY_SOCKET_STATE_DISCONNECT;
}

void CSocketModel::OnVOZNetworkDisconnected() {
    debug("COMMAND", "The platform server has hung up");
    if (isFirstToTell()) tellLoss(SFacadeMessage::MAIN_SOCKET_CLOSE_VOZ);
}

void CSocketModel::OnGameNetworkClose() {
    debug("PACKET_RECV", "The game server has hung up");
    tellLoss(SFacadeMessage::MAIN_SOCKET_CLOSE_GAMESERVER);
}

void CSocketModel::tellLoss(std::string_view server) {
    debug("COMMAND", "goToLoginPage");
    sendNotification(SFacadeMessage::MAIN_SOCKET_CLOSE_MESSAGE, nullptr, server);
}

void CSocketModel::onDispose() {
    for (const auto& connector : {m_oGLSConnector, m_oVOZConnector, m_oGameSock}) connector->dispose();
}

}  // namespace marovell
