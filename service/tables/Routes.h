#pragma once

#include <cstdint>
#include <functional>
#include <map>

#include "protocol/IKivMsg.h"

namespace marovell::tables {

// Hands each message to the method that takes its class, behind some leading arguments. Others are passed over.
//
//     static const Routes<Bot> routes(&Bot::onStart, &Bot::onTurn);
//     routes(*this, message);
template <class Target, class... Leading>
class Routes {
public:
    template <class... Methods>
    explicit Routes(Methods... methods) {
        (add(methods), ...);
    }

    void operator()(Target& target, Leading... leading, const IKivMsg& message) const {
        const auto route = m_routes.find(message.GetMessageID());
        if (route != m_routes.end()) route->second(target, leading..., message);
    }

private:
    template <class Message>
    void add(void (Target::*method)(Leading..., const Message&)) {
        m_routes[Message::msgid] = [method](Target& target, Leading... leading, const IKivMsg& message) {
            (target.*method)(leading..., static_cast<const Message&>(message));
        };
    }

    std::map<std::uint32_t, std::function<void(Target&, Leading..., const IKivMsg&)>> m_routes;
};

}  // namespace marovell::tables
