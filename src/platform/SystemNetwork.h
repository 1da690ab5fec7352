/*
 * Declares the machine's Network, which connects to a host and port and listens on a port for
 * incoming links; it holds its loop by reference, so the loop must outlive it.
 */
#pragma once

#include <memory>
#include <string>

#include "platform/Network.h"
#include "platform/SystemLoop.h"

namespace marovell {

// The machine's network.
class SystemNetwork : public Network {
public:
    explicit SystemNetwork(SystemLoop& loop) : m_loop(loop) {}

    std::shared_ptr<Link> connect(const std::string& host, std::uint16_t port) override;
    std::unique_ptr<Port> listen(const std::string& address, std::uint16_t port, const Certificate& certificate,
                                 Callback<void(std::shared_ptr<Link>)> accept) override;

private:
    SystemLoop& m_loop;
};

}  // namespace marovell
