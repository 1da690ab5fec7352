#pragma once

#include "core/WaitingAnimation.h"
#include "platform/network/HttpLoader.h"

namespace marovell {

// Posts a request to the support, behind the waiting overlay, and tells the player in an alert what has come of it. An
// answer that can't be read is passed over in silence.
class CWebSend : public Owner {
public:
    void send(const std::string& strEmail, const std::string& strCategory, const std::string& strContext,
              Task oSuccCallBack);

    static void tell(const std::string& message);

private:
    void OnComplete(const HttpAnswer& answer);
    void onDispose() override { m_loader.dispose(); }

    HttpLoader m_loader;
    Task m_fAccepted;
    WaitingAnimation::Hold m_waiting;
};

}  // namespace marovell
