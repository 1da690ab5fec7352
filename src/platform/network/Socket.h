#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "platform/Loop.h"
#include "platform/network/Network.h"

namespace marovell {

// One end of a TCP connection on the current world's network. Each loss is told once: `onClosed` when the peer closes
// in good order, `onError` when the connection is refused, reset, or not made in time. Closing from this side tells
// nothing. A socket may connect again after any end, and may be closed or disposed inside its own callbacks.
class Socket : public Owner {
public:
    Socket() = default;
    explicit Socket(std::shared_ptr<Link> accepted);
    ~Socket() override { close(); }

    void connect(const std::string& host, std::uint16_t port, Duration timeout = 20s);
    void write(Bytes data);  // dropped when not connected; never blocks
    void close();            // what was written before still goes out
    bool connected() const { return m_connected; }
    std::size_t unsent() const { return m_link ? m_link->unsent() : 0; }  // grows while the peer doesn't read

    Callback<void()> onConnected;
    Callback<void(Bytes)> onData;
    Callback<void()> onClosed;
    Callback<void(const std::string& reason)> onError;

private:
    void start(std::shared_ptr<Link> link);
    void end(const std::string& error);
    void onDispose() override { close(); }

    std::shared_ptr<Link> m_link;
    std::unique_ptr<Owner> m_attempt;  // what is still to be told of a connection goes with it
    bool m_connected = false;
};

}  // namespace marovell
