/*
 * Carries one connection at a time over a Link and passes on what it tells. What the link and the
 * timer tell is bound to m_attempt. Dropping that owner in close() silences the old connection
 * before a new one begins.
 */
#include "platform/network/Socket.h"

#include "platform/Platform.h"
#include "platform/World.h"

namespace marovell {

Socket::Socket(std::shared_ptr<Link> accepted) : m_connected(true) {
    start(std::move(accepted));
}

void Socket::connect(const std::string& host, std::uint16_t port, Duration timeout) {
    close();
    if (disposed()) return;
    const Platform& platform = World::current().platform();
    start(platform.network.connect(host, port));
    const auto giveUp = [this] {
        if (!m_connected) end("no connection in time");
    };
    // Bound to this attempt, so a timer left from an earlier connect() can't end a later
    // connection.
    platform.loop.after(timeout, {*m_attempt, giveUp});
}

void Socket::start(std::shared_ptr<Link> link) {
    m_link = std::move(link);
    m_attempt = std::make_unique<Owner>();
    const auto stands = [this] {
        m_connected = true;
        onConnected();
    };
    m_link->start({.connected = {*m_attempt, stands},
                   .data = {*m_attempt, [this](Bytes data) { onData(data); }},
                   .ended = {*m_attempt, [this](const std::string& error) { end(error); }}});
}

void Socket::write(Bytes data) {
    if (m_connected && !data.empty()) m_link->write(data);
}

void Socket::close() {
    m_connected = false;
    m_attempt.reset();
    if (const auto link = std::exchange(m_link, nullptr)) link->close();
}

void Socket::end(const std::string& error) {
    // Closes first, so that the callback finds the socket free and may call connect() again.
    close();
    if (error.empty()) {
        onClosed();
    } else {
        onError(error);
    }
}

}  // namespace marovell
