#pragma once

#include <memory>

#include "mvc/Proxy.h"

namespace marovell {

class CInboxModel;
class CJovModel;
class CLogInModel;
class CSocketModel;

// Holds what talks with the servers for a signed-in player. Screens find it by its name.
class CJovProxy : public Proxy {
public:
    static constexpr const char* NAME = "tessaroproxy";
    CJovProxy() : Proxy(NAME) {}

    // Makes the models, then has the root view begin.
    void Start(const Notification&);

    // Nothing before the start.
    const std::shared_ptr<CJovModel>& gs_oTessaroModel() const { return m_oTessaroModel; }
    const std::shared_ptr<CLogInModel>& gs_oLoginModel() const { return m_oLoginModel; }
    const std::shared_ptr<CInboxModel>& gs_oInboxModel() const { return m_oInboxModel; }

private:
    void onDispose() override;

    std::shared_ptr<CSocketModel> m_oSocketModel;
    std::shared_ptr<CJovModel> m_oTessaroModel;
    std::shared_ptr<CLogInModel> m_oLoginModel;
    std::shared_ptr<CInboxModel> m_oInboxModel;
};

}  // namespace marovell
