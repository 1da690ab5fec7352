#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "platform/network/Network.h"
#include "platform/network/Socket.h"

namespace marovell {

// Accepts connections on a port of the current world's network until it is disposed. A connection that nobody keeps in
// `onAccept` is closed.
class Listener : public Owner {
public:
    // Port 0 takes a free one. Throws std::runtime_error when the port can't be had.
    explicit Listener(std::uint16_t port = 0, const std::string& address = "127.0.0.1",
                      const Certificate& certificate = {});

    std::uint16_t port() const { return m_number; }

    Callback<void(std::shared_ptr<Socket>)> onAccept;

private:
    void onDispose() override { m_port.reset(); }

    std::unique_ptr<Port> m_port;
    std::uint16_t m_number;
};

}  // namespace marovell
