#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "platform/Loop.h"

namespace marovell {

using Bytes = std::span<const std::uint8_t>;

// One end of a TCP connection. Each loss is told once: `onClosed` when the peer closes in good order, `onError` when the
// connection is refused, reset, or not made in time. Closing from this side tells nothing. A socket may connect again
// after any end, and may be closed or disposed inside its own callbacks.
class Socket : public Owner {
public:
    virtual void connect(const std::string& host, std::uint16_t port, Duration timeout = 20s) = 0;
    virtual void write(Bytes data) = 0;  // dropped when not connected; never blocks
    virtual void close() = 0;            // what was written before still goes out
    virtual bool connected() const = 0;

    Callback<void()> onConnected;
    Callback<void(Bytes)> onData;
    Callback<void()> onClosed;
    Callback<void(const std::string& reason)> onError;
};

// Accepts connections on a port until it is disposed.
class Listener : public Owner {
public:
    virtual std::uint16_t port() const = 0;
    Callback<void(std::shared_ptr<Socket>)> onAccept;
};

// TCP for one world: real, or in memory between the worlds of a test.
class Network {
public:
    virtual ~Network() = default;
    virtual std::shared_ptr<Socket> socket() = 0;
    // Port 0 takes a free one. Throws std::runtime_error when the port can't be had.
    virtual std::shared_ptr<Listener> listen(const std::string& address, std::uint16_t port) = 0;
};

}  // namespace marovell
