#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "platform/Owner.h"
#include "platform/network/Http.h"

namespace marovell {

using Bytes = std::span<const std::uint8_t>;

inline Bytes bytesOf(std::string_view text) {
    return {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()};
}

// What carries the data of one Socket. It keeps still until it is started; then it tells that it stands, hands over
// data as it comes, and ends once. What is told is bound to the socket.
class Link {
public:
    struct Events {
        Callback<void()> connected;
        Callback<void(Bytes)> data;
        Callback<void(const std::string& error)> ended;  // an empty text when the peer closed in good order
    };

    virtual ~Link() = default;
    virtual void start(Events events) = 0;
    virtual void write(Bytes data) = 0;
    virtual std::size_t unsent() const = 0;  // bytes that were written and that the peer has not taken yet
    virtual void close() = 0;                // after what was written before; nothing more is told
};

// A port that accepts links until it is let go.
class Port {
public:
    virtual ~Port() = default;
    virtual std::uint16_t number() const = 0;
};

struct HostPort {
    std::string host;
    std::uint16_t port;
};

// With what a server proves its name, as PEM texts. Without it a server talks in the clear.
struct Certificate {
    std::string chain;
    std::string key;
};

// Where a "host:port" is really to be found, as "host:port", so that local servers serve under the real names. It holds
// for TCP and HTTP alike; a certificate is still checked against the name asked for.
using Addresses = std::map<std::string, std::string>;

// The ways out of one world: SystemNetwork, or MemoryNetwork between the worlds of a test. Code that wants to talk to
// somebody uses Socket, Listener, HttpLoader and HttpServer, which stand on it.
class Network {
public:
    virtual ~Network() = default;

    Addresses addresses;
    HostPort find(const std::string& host, std::uint16_t port) const;

    virtual std::shared_ptr<Link> connect(const std::string& host, std::uint16_t port) = 0;

    // Port 0 takes a free one. Throws std::runtime_error when the port can't be had.
    virtual std::unique_ptr<Port> listen(const std::string& address, std::uint16_t port, const Certificate& certificate,
                                         Callback<void(std::shared_ptr<Link>)> accept) = 0;

    // Runs one request, whose form is already in its url or body, for as long as the result is kept. `progress` tells
    // the bytes received and the bytes expected, 0 when that isn't known.
    virtual std::shared_ptr<void> request(const HttpRequest& request, Callback<void(std::size_t, std::size_t)> progress,
                                          Callback<void(const HttpAnswer&)> done) = 0;
};

}  // namespace marovell
