#include "session/proxies/CJovProxy.h"

#include "core/SFacadeMessage.h"
#include "session/CInboxModel.h"
#include "session/CJovModel.h"
#include "session/CLogInModel.h"
#include "session/CSocketModel.h"

namespace marovell {

void CJovProxy::Start(const Notification&) {
    m_oSocketModel = std::make_shared<CSocketModel>();
    m_oTessaroModel = std::make_shared<CJovModel>();
    m_oLoginModel = std::make_shared<CLogInModel>();
    m_oInboxModel = std::make_shared<CInboxModel>();
    sendNotification(SFacadeMessage::TESSARO_INIT);
}

void CJovProxy::onDispose() {
    if (!m_oSocketModel) return;
    m_oTessaroModel->dispose();
    m_oLoginModel->dispose();
    m_oInboxModel->dispose();
    m_oSocketModel->dispose();
}

}  // namespace marovell
