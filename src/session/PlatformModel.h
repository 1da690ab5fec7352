#pragma once

#include <memory>

#include "Hurn/UserManager/Forward.h"
#include "mvc/Notifier.h"
#include "platform/Owner.h"
#include "protocol/CommonConnector.h"

namespace marovell {

// Base of those who talk with the platform server, over the connection that the facade holds when they are made.
// Answers are told apart by their class alone, and an errorCode of 0 is success.
class PlatformModel : public Owner, protected Notifier {
protected:
    static constexpr int SOCIAL_ACCOUNT_SITE = 1;  // of friends in the social network

    PlatformModel();

    // Has methods called with each message of the classes that they take.
    template <class Model, class... Messages>
    static void hear(Model& model, void (Model::*... handlers)(const Messages&)) {
        if (model.m_oVOZConnector) (model.m_oVOZConnector->AddDispatcherFuncEx(model, handlers), ...);
    }

    // False without a connection. The player is told of that by CSocketModel, so most senders needn't look.
    bool send(const IKivMsg& request);

    static Int64 ownUid();
    static Hurn::UserManager::UserId ownUserId();

    // A request with the player's key in it.
    template <class Request>
    static Request ownRequest() {
        Request request;
        request.userKey.uid = ownUid();
        return request;
    }

    const std::shared_ptr<CommonConnector> m_oVOZConnector;
};

}  // namespace marovell
