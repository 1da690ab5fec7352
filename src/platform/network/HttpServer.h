#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/network/Http.h"
#include "platform/network/Listener.h"

namespace marovell {

// Answers HTTP requests on a port of the current world's network until it is disposed; with a certificate, by https. A
// request that nobody answers, because its reply was let go or its handler failed, gets the status 500. Whoever takes
// too long to ask, asks too much at once or doesn't read his answers loses his connection.
class HttpServer : public Owner {
public:
    // Port 0 takes a free one. Throws std::runtime_error when the port can't be had.
    explicit HttpServer(std::uint16_t port = 0, const std::string& address = "127.0.0.1",
                        const Certificate& certificate = {});
    ~HttpServer() override;

    std::uint16_t port() const { return m_listener.port(); }

    Callback<void(const HttpRequest&, const HttpReply&)> onRequest;

private:
    class Client;

    void onDispose() override;

    Listener m_listener;
    std::vector<std::shared_ptr<Client>> m_clients;
};

}  // namespace marovell
