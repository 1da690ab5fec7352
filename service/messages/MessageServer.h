#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "platform/Signal.h"
#include "platform/network/Listener.h"
#include "service/messages/Handler.h"

namespace marovell {

// How long a server waits for a client before it ends his session.
struct Deadlines {
    Duration signIn = 30s;                 // until the session has a uid
    std::optional<Duration> silence = {};  // from one message to the next
};

// Talks in messages with the clients on one port.
class MessageServer : public Owner {
public:
    MessageServer(PracticeService& service, std::uint16_t port, const Handlers& handlers, Deadlines deadlines = {});

    PracticeService& service() const { return m_service; }
    std::uint16_t port() const { return m_listener.port(); }
    const std::map<std::uint32_t, Handler>& handlers() const { return m_handlers; }  // by message id
    const Deadlines& deadlines() const { return m_deadlines; }

    const std::vector<std::shared_ptr<Session>>& sessions() const { return m_sessions; }
    Session* find(std::int64_t uid) const;  // a player's session; nothing when he isn't here
    void tell(std::int64_t uid, const IKivMsg& message) const;
    void answerUnasked(std::int64_t uid, const IKivMsg& request) const;  // as if he had sent it

    // Told whatever the reason, but not when the server itself ends.
    Signal<Session&> sessionEnded;

private:
    friend class Session;
    void forget(Session& session);
    void onDispose() override;

    PracticeService& m_service;
    std::map<std::uint32_t, Handler> m_handlers;
    Deadlines m_deadlines;
    std::vector<std::shared_ptr<Session>> m_sessions;
    Listener m_listener;
};

}  // namespace marovell
