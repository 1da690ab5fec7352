/*
 * Declares the network that runs on a SystemLoop, with links and ports of its own and HTTP through
 * one CurlHttp client that its requests share.
 */
#pragma once

#include <memory>
#include <string>

#include "platform/SystemLoop.h"
#include "platform/network/Network.h"

namespace marovell {

class CurlHttp;

// The machine's network.
class SystemNetwork : public Network {
public:
    explicit SystemNetwork(SystemLoop& loop);
    ~SystemNetwork() override;

    // Trusts a certificate authority (PEM) beside those of the system.
    void trust(const std::string& authority);

    std::shared_ptr<Link> connect(const std::string& host, std::uint16_t port) override;
    std::unique_ptr<Port> listen(const std::string& address, std::uint16_t port, const Certificate& certificate,
                                 Callback<void(std::shared_ptr<Link>)> accept) override;
    std::shared_ptr<void> request(const HttpRequest& request, Callback<void(std::size_t, std::size_t)> progress,
                                  Callback<void(const HttpAnswer&)> done) override;

private:
    // Must outlive the network and its links, which keep references to it.
    SystemLoop& m_loop;
    // Empty until trust() or the first request() makes it.
    std::shared_ptr<CurlHttp> m_http;
};

}  // namespace marovell
