#pragma once

#include <cstdint>
#include <memory>

#include "protocol/CommonConnector.h"
#include "service/Scene.h"

namespace marovell {

class MessageServer;
class PracticeService;

// A client's connection to one of the servers. Messages that the server doesn't know are skipped; data that is no
// message ends the session. The service's log tells of both.
class Session : public Owner {
public:
    Session(MessageServer& server, std::shared_ptr<Socket> socket);

    MessageServer& server() const { return m_server; }
    PracticeService& service() const;
    std::weak_ptr<Session> reference() { return std::static_pointer_cast<Session>(shared_from_this()); }

    std::int64_t uid = 0;                               // of the player who has proved here who he is
    Duration lastHeard() const { return m_lastHeard; }  // when a message came last

    void tell(const IKivMsg& message);
    void answer(const IKivMsg& answer, Scene::Fate fate);
    void end();  // after what was told before

private:
    void receive(const ConnectorEvent& event);
    void skip(std::uint32_t messageId);
    void refuse(const std::string& why);
    void onDispose() override { m_connector.dispose(); }

    MessageServer& m_server;
    std::shared_ptr<Socket> m_socket;
    CommonConnector m_connector;
    Duration m_lastHeard;
};

}  // namespace marovell
