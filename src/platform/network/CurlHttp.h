#pragma once

#include <boost/asio/steady_timer.hpp>
#include <map>
#include <memory>
#include <string>

#include "platform/SystemLoop.h"
#include "platform/network/Network.h"

using CURLM = void;
struct x509_store_st;

namespace marovell {

// HTTP requests by libcurl, which waits for its sockets on the loop. Redirects are followed, but never from https to
// http.
class CurlHttp : public std::enable_shared_from_this<CurlHttp> {
public:
    // Trusts one certificate authority (PEM) beside those of the system.
    CurlHttp(SystemLoop& loop, const std::string& authority);
    ~CurlHttp();

    std::shared_ptr<void> request(const HttpRequest& request, const Addresses& addresses,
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
    std::shared_ptr<x509_store_st> m_authorities;
    CURLM* m_multi;
};

}  // namespace marovell
