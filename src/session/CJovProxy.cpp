/*
 * Creates the socket, platform and login models on Start, announces TESSARO_INIT once they all
 * exist, and disposes of them at the end.
 */
#include "session/CJovProxy.h"

#include "core/CApplicationFacade.h"
#include "core/SFacadeMessage.h"
#include "session/CJovModel.h"
#include "session/CLogInModel.h"
#include "session/CSocketModel.h"

namespace marovell {

void CJovProxy::Start(const Notification&) {
    m_oSocketModel = std::make_shared<CSocketModel>();
    const CApplicationFacade& facade = CApplicationFacade::getInstance();
    CommonConnector& platform = *facade.gs_oVOZConnector();
    m_oTessaroModel = std::make_shared<CJovModel>(platform);
    m_oLoginModel = std::make_shared<CLogInModel>(*facade.gs_oGLSConnector(), platform);
    sendNotification(SFacadeMessage::TESSARO_INIT);
}

void CJovProxy::onDispose() {
    // Start makes the three models together, so a missing socket model means that there is nothing
    // to dispose of.
    if (!m_oSocketModel) return;
    m_oTessaroModel->dispose();
    m_oLoginModel->dispose();
    m_oSocketModel->dispose();
}

}  // namespace marovell
