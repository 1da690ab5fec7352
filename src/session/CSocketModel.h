#pragma once

#include "mvc/Notifier.h"
#include "protocol/CommonConnector.h"

namespace marovell {

// Makes the connections to the three servers, which others find on the facade, and tells the player when one is lost.
// None is ever made again by itself: every alert leads back to the sign-in page.
class CSocketModel : public Owner, Notifier {
public:
    CSocketModel();

    // Whether the end of the platform connection is still news to the player: the first who tells him is the only one.
    static bool isFirstToTell();

private:
    std::shared_ptr<CommonConnector> connector(const char* name, void (CSocketModel::*disconnected)(),
                                               const char* errorMessage);
    void OnGLSNetworkDisconnected();
    void OnVOZNetworkDisconnected();
    void OnGameNetworkClose();
    void tellLoss(std::string_view server);
    void onDispose() override;

    std::shared_ptr<CommonConnector> m_oGLSConnector, m_oVOZConnector, m_oGameSock;
};

}  // namespace marovell
