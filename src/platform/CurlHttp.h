#pragma once

#include <boost/asio/steady_timer.hpp>
#include <map>
#include <memory>
#include <string>

#include "platform/Http.h"
#include "platform/SystemLoop.h"

using CURLM = void;

namespace marovell {

// HTTP requests by libcurl, which waits for its sockets on the loop. Redirects are followed.
class CurlHttp : public std::enable_shared_from_this<CurlHttp> {
public:
    explicit CurlHttp(SystemLoop& loop);
    ~CurlHttp();

    // Places that serve under other names, as in Network, and an authority (PEM) that is trusted beside the system's.
    struct Settings {
        const std::map<std::string, std::string>& addresses;
        const std::string& authority;
    };

    std::shared_ptr<void> request(const HttpRequest& request, const Settings& settings,
                                  Callback<void(std::size_t, std::size_t)> progress,
                                  Callback<void(const HttpAnswer&)> done);

private:
    class Request;
    struct Watch;

    void watch(int socket, int events);
    void wait(const std::shared_ptr<Watch>& watch, int event);
    void waitFor(long milliseconds);
    void act(int socket, int events);

    SystemLoop& m_loop;
    boost::asio::steady_timer m_timer;
    std::map<int, std::shared_ptr<Watch>> m_watches;  // by socket
    CURLM* m_multi;
};

}  // namespace marovell
