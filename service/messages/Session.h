#pragma once

#include <cstdint>
#include <memory>
#include <set>

#include "protocol/CommonConnector.h"
#include "service/Scene.h"

namespace marovell {

class MessageServer;
class PracticeService;

// A client's connection to one of the servers. Messages that the server doesn't know are skipped; data that is no
// message ends the session. The service's log tells of both. It also ends when the client misses one of the server's
// deadlines, floods it, or doesn't read what he is told.
class Session : public Owner {
public:
    static constexpr std::int32_t longestBody = 64 << 10;
    static constexpr std::size_t mostUnsent = 1 << 20;
    static constexpr int mostInOneSecond = 1000;  // messages

    Session(MessageServer& server, std::shared_ptr<Socket> socket);

    MessageServer& server() const { return m_server; }
    PracticeService& service() const;
    std::weak_ptr<Session> reference() { return std::static_pointer_cast<Session>(shared_from_this()); }

    std::int64_t uid = 0;  // of the player who has proved here who he is

    // Within a transaction these wait for its commit, and keep their order.
    void tell(const IKivMsg& message);
    void end();

    // Hears nothing more, and ends in the next turn: the running request still gets its answer.
    void dismiss();

    void answer(const IKivMsg& answer, Scene::Fate fate);

private:
    void hear();
    void receive(const ConnectorEvent& event);
    void skip(const ConnectorEvent& notice);
    void refuse(const std::string& why);
    void send(const IKivMsg& message);
    void watchSilence();
    void onDispose() override { m_connector.dispose(); }

    MessageServer& m_server;
    std::shared_ptr<Socket> m_socket;
    CommonConnector m_connector;
    Duration m_lastHeard;
    int m_heardInThatSecond = 0;
    int m_heldBack = 0;                 // messages that a scene lets wait
    Duration m_nextAnswer{0};           // at the earliest, behind those
    std::set<std::uint32_t> m_skipped;  // the ids that the log has told of
    bool m_dismissed = false;
};

}  // namespace marovell
