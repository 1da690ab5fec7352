#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "base/CProtocol.h"
#include "platform/Signal.h"
#include "platform/World.h"
#include "platform/network/Socket.h"

namespace marovell {

// The connection to the developers' log server. It is made once, at start-up; while there is none, lines are dropped.
// What the server sends is skipped, unless the protocol is given a reader for it.
class CSocketManager {
public:
    static CSocketManager& getInstance() { return World::current().single<CSocketManager>(); }

    // Does nothing when the host is empty or the connection stands. After a loss it goes to the first host again.
    void connect(const std::string& host, std::uint16_t port);
    void closeSocket() { m_socket.close(); }
    void reCreatESocket() { connect(m_host, m_port); }
    bool gs_bConnected() const { return m_socket.connected(); }

    void DebugLogMessage(std::string_view text, std::uint32_t colour) {
        m_protocol.gs_oModNUserInfo().cq_gameLogMessage(text, colour);
    }

    CProtocol& gs_oProtocol() { return m_protocol; }
    Signal<> gameserverconnecterror;  // the server has closed the connection

private:
    friend class World;
    CSocketManager();

    void receive(Bytes data);

    Socket m_socket;
    CProtocol m_protocol{&m_socket};
    std::string m_host;
    std::uint16_t m_port = 0;
    int m_arrivals = 0;  // of data, for the console
};

}  // namespace marovell
