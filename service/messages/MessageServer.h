#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <vector>

#include "platform/Listener.h"
#include "service/messages/Handler.h"

namespace marovell {

// Talks in messages with the clients on one port.
class MessageServer : public Owner {
public:
    MessageServer(PracticeService& service, const Handlers& handlers);

    PracticeService& service() const { return m_service; }
    std::uint16_t port() const { return m_listener.port(); }
    const std::map<std::uint32_t, Handler>& handlers() const { return m_handlers; }  // by message id

    const std::vector<std::shared_ptr<Session>>& sessions() const { return m_sessions; }
    Session* find(std::int64_t uid) const;  // a player's session; nothing when he isn't here
    void tell(std::int64_t uid, const IKivMsg& message) const;
    void forget(const Session& session);

private:
    void onDispose() override;

    PracticeService& m_service;
    std::map<std::uint32_t, Handler> m_handlers;
    std::vector<std::shared_ptr<Session>> m_sessions;
    Listener m_listener;
};

}  // namespace marovell
