/*
 * Ties the socket's events to the protocol and to the console. Arriving data goes through receive
 * into the protocol, and a closed connection is passed on as gameserverconnecterror.
 */
#include "base/CSocketManager.h"

#include <iostream>

namespace marovell {

CSocketManager::CSocketManager() {
    m_socket.onConnected = {m_socket, [this] { std::clog << "onConnectHandler host:" << m_host << std::endl; }};
    m_socket.onError = {m_socket,
                        [this](const auto&) { std::clog << "log ioErrorHandler host:" << m_host << std::endl; }};
    m_socket.onClosed = {m_socket, [this] { gameserverconnecterror(); }};
    m_socket.onData = {m_socket, [this](Bytes data) { receive(data); }};
}

void CSocketManager::receive(Bytes data) {
    constexpr int patience = 20;
    std::clog << "_count = " << m_arrivals++ << std::endl;
    m_protocol.readResponse(data);
    // Gives up a connection whose packet is still incomplete after 20 further arrivals in a row.
    if (m_protocol.stalls() >= patience) m_socket.close();
}

void CSocketManager::connect(const std::string& host, std::uint16_t port) {
    // This also makes reCreatESocket do nothing before the first connect, as m_host is still empty
    // then.
    if (host.empty()) return;
    if (gs_bConnected()) {
        std::clog << "connection" << std::endl;
        return;
    }
    if (m_host.empty()) {
        m_host = host;
        m_port = port;
    }
    // Must come before the new connection's data, which would otherwise be joined to the rest of
    // an old packet.
    m_protocol.restart();
    m_socket.connect(m_host, m_port);
}

}  // namespace marovell
