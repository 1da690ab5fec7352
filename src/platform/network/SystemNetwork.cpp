/*
 * Gives the game TCP links, listening ports and HTTP requests, the first two with Boost.Asio on
 * the SystemLoop's events, the last through CurlHttp. A link is made idle; start() connects it, or
 * does the TLS handshake of an accepted one, and talk() then begins to read and send. News is
 * posted to the loop under the receiver's binding, not called directly. Pending operations share
 * ownership of their link or acceptor, which so lives until its last handler is done.
 */
#include "platform/network/SystemNetwork.h"

#include <array>
#include <boost/asio/connect.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/write.hpp>
#include <optional>
#include <stdexcept>

#include "platform/network/CurlHttp.h"

namespace marovell {
namespace {

namespace asio = boost::asio;
using asio::ip::tcp;
using Error = boost::system::error_code;

// What a connection that was closed gives its peer.
constexpr Duration timeToSendTheRest = 30s;
constexpr Duration timeToReadTheRest = 5s;

// A TCP connection, encrypted when it was accepted with a certificate. It lives until both sides have closed.
class SystemLink : public Link, public std::enable_shared_from_this<SystemLink> {
public:
    SystemLink(SystemLoop& loop, HostPort address)
        : m_loop(loop), m_socket(loop.events()), m_address(std::move(address)) {}

    SystemLink(SystemLoop& loop, tcp::socket accepted, std::shared_ptr<asio::ssl::context> security)
        : m_loop(loop), m_socket(std::move(accepted)), m_security(std::move(security)) {
        if (m_security) m_encrypted.emplace(m_socket, *m_security);
    }

    void start(Events events) override {
        m_events = std::move(events);
        if (m_address) {
            resolve();
        } else if (m_encrypted) {
            m_encrypted->async_handshake(asio::ssl::stream_base::server, [self = shared_from_this()](Error error) {
                error ? self->end(error) : self->talk();
            });
        } else {
            talk();
        }
    }

    void write(Bytes data) override {
        // Only one async_write may run on a stream, and its buffer must not move, so new bytes
        // gather in m_waiting. With 10 bytes on their way, a write of 20 makes unsent() 30, and
        // the 20 go out when the 10 are done.
        m_waiting.insert(m_waiting.end(), data.begin(), data.end());
        if (m_talking && m_sending.empty()) send();
    }

    std::size_t unsent() const override { return m_sending.size() + m_waiting.size(); }

    void close() override {
        // Without callbacks tell() is silent from here on. Unsent bytes get 30 s to leave, and
        // send() says goodbye after the last; a link with nothing to send that isn't talking yet
        // is hung up at once.
        m_events = {};
        m_closing = true;
        if (unsent() > 0) return hangUpAfter(timeToSendTheRest);
        m_talking ? sayGoodbye() : hangUp();
    }

private:
    // Tells the socket something in the next turn, unless it has closed by then.
    void tell(std::function<void()> news) {
        // News of the connection and of its end goes under the binding of `data` too, so a link
        // started without that callback tells nothing.
        if (m_events.data) m_loop.post({m_events.data.binding(), std::move(news)});
    }

    template <class Operation>
    void onStream(Operation operation) {
        m_encrypted ? operation(*m_encrypted) : operation(m_socket);
    }

    void resolve() {
        const auto goOn = [self = shared_from_this()](Error error, const tcp::resolver::results_type& found) {
            if (self->m_closing) return;
            error ? self->end(error) : self->reach(found);
        };
        m_resolver.async_resolve(m_address->host, std::to_string(m_address->port), goOn);
    }

    void reach(const tcp::resolver::results_type& found) {
        asio::async_connect(m_socket, found, [self = shared_from_this()](Error error, const tcp::endpoint&) {
            if (self->m_closing) return self->hangUp();
            if (error) return self->end(error);
            // Posted before talk() starts to read, so ahead of the first data.
            self->tell([self] { self->m_events.connected(); });
            self->talk();
        });
    }

    void talk() {
        Error ignored;
        m_socket.set_option(tcp::no_delay(true), ignored);
        m_talking = true;
        if (!m_waiting.empty()) send();
        receive();
    }

    void receive() {
        onStream([this](auto& stream) {
            stream.async_read_some(asio::buffer(m_input), [self = shared_from_this()](Error error, std::size_t size) {
                // Reading goes on after close(): the data is no longer told, but the peer's end
                // comes as an error here and lets end() hang up.
                if (error) return self->end(error);
                // Copies the bytes, because the next receive() reads into the same m_input.
                self->tell([self, data = std::vector(self->m_input.begin(), self->m_input.begin() + size)] {
                    self->m_events.data(data);
                });
                self->receive();
            });
        });
    }

    void send() {
        m_sending.swap(m_waiting);
        onStream([this](auto& stream) {
            asio::async_write(stream, asio::buffer(m_sending), [self = shared_from_this()](Error error, std::size_t) {
                self->m_sending.clear();
                if (error) return;  // receive() hears of it too
                if (!self->m_waiting.empty()) return self->send();
                if (self->m_closing) self->sayGoodbye();
            });
        });
    }

    // Everything is sent. The connection stays until the peer has read it, but not for ever.
    void sayGoodbye() {
        if (m_ended) return hangUp();
        // Closing the socket at once could reset the connection and cost the peer bytes it hasn't
        // read. So this only says that no more will come, and gives the peer 5 s to end its side.
        hangUpAfter(timeToReadTheRest);
        if (m_encrypted) {
            m_encrypted->async_shutdown([self = shared_from_this()](Error) { self->hangUp(); });
        } else {
            Error ignored;
            m_socket.shutdown(tcp::socket::shutdown_send, ignored);
        }
    }

    void hangUpAfter(Duration patience) {
        // Setting the time anew cancels the wait before it, whose handler then gets an error and
        // does nothing: the 30 s of close() give way to the 5 s of sayGoodbye().
        m_patience.expires_after(patience);
        m_patience.async_wait([self = shared_from_this()](Error cancelled) {
            if (!cancelled) self->hangUp();
        });
    }

    // Makes pending operations finish with an error, which releases their hold on the link. It may
    // run more than once, as when the peer's end and the TLS shutdown both lead here.
    void hangUp() {
        Error ignored;
        m_resolver.cancel();
        m_socket.close(ignored);
        m_patience.cancel();
    }

    void end(Error error) {
        m_ended = true;
        if (m_closing) return hangUp();
        // Good order is told as an empty text, which Socket turns into onClosed. A TLS peer that
        // leaves without its closing message counts as such too. The socket stays open until the
        // receiver calls close().
        const bool inGoodOrder = error == asio::error::eof || error == asio::ssl::error::stream_truncated;
        tell([self = shared_from_this(), text = inGoodOrder ? "" : error.message()] { self->m_events.ended(text); });
    }

    SystemLoop& m_loop;
    tcp::socket m_socket;
    tcp::resolver m_resolver{m_loop.events()};
    asio::steady_timer m_patience{m_loop.events()};
    std::optional<HostPort> m_address;  // to connect to
    std::shared_ptr<asio::ssl::context> m_security;
    // Refers to m_socket, so it must stay declared after it.
    std::optional<asio::ssl::stream<tcp::socket&>> m_encrypted;
    Events m_events;
    std::array<std::uint8_t, 65536> m_input;
    std::vector<std::uint8_t> m_sending;
    std::vector<std::uint8_t> m_waiting;  // written while that is on its way
    bool m_talking = false;
    bool m_closing = false;
    bool m_ended = false;
};

// Without a chain there is no context, and links stay unencrypted. Otherwise TLS 1.2 is the oldest
// version accepted; a chain or key that can't be read throws, which listen() reports.
std::shared_ptr<asio::ssl::context> securityOf(const Certificate& certificate) {
    if (certificate.chain.empty()) return nullptr;
    auto security = std::make_shared<asio::ssl::context>(asio::ssl::context::tls_server);
    security->set_options(asio::ssl::context::no_tlsv1 | asio::ssl::context::no_tlsv1_1);
    security->use_certificate_chain(asio::buffer(certificate.chain));
    security->use_private_key(asio::buffer(certificate.key), asio::ssl::context::pem);
    return security;
}

// Takes one connection after another until its port is closed.
class Acceptor : public std::enable_shared_from_this<Acceptor> {
public:
    Acceptor(SystemLoop& loop, const tcp::endpoint& endpoint, const Certificate& certificate,
             Callback<void(std::shared_ptr<Link>)> accept)
        : m_loop(loop),
          m_port(loop.events(), endpoint),
          m_security(securityOf(certificate)),
          m_accept(std::move(accept)) {}

    void next() {
        m_port.async_accept([self = shared_from_this()](Error error, tcp::socket socket) {
            if (self->m_port.is_open() && self->m_accept) self->take(error, std::move(socket));
        });
    }

    // Asks the socket, since with port 0 the system picks the number.
    std::uint16_t number() const { return m_port.local_endpoint().port(); }
    void close() { m_port.close(); }

private:
    void take(Error error, tcp::socket socket) {
        if (error) {  // too many connections are open
            // An immediate retry could fail the same way again and again and keep the loop busy.
            m_loop.after(100ms, {m_accept.binding(), [self = shared_from_this()] { self->next(); }});
            return;
        }
        const auto link = std::make_shared<SystemLink>(m_loop, std::move(socket), m_security);
        // The link reads nothing until its receiver calls start(), so no data is lost in between.
        m_loop.post({m_accept.binding(), [self = shared_from_this(), link] { self->m_accept(link); }});
        next();
    }

    SystemLoop& m_loop;
    tcp::acceptor m_port;
    std::shared_ptr<asio::ssl::context> m_security;
    Callback<void(std::shared_ptr<Link>)> m_accept;
};

class SystemPort : public Port {
public:
    // next() needs shared_from_this(), which works only once a shared pointer holds the acceptor,
    // so it can't be called in the Acceptor's constructor.
    explicit SystemPort(std::shared_ptr<Acceptor> acceptor) : m_acceptor(std::move(acceptor)) { m_acceptor->next(); }
    // The waiting handler keeps the acceptor alive, so letting go of it would not free the port.
    ~SystemPort() override { m_acceptor->close(); }
    std::uint16_t number() const override { return m_acceptor->number(); }

private:
    std::shared_ptr<Acceptor> m_acceptor;
};

}  // namespace

SystemNetwork::SystemNetwork(SystemLoop& loop) : m_loop(loop) {}

SystemNetwork::~SystemNetwork() = default;

void SystemNetwork::trust(const std::string& authority) {
    m_http = std::make_shared<CurlHttp>(m_loop, authority);
}

std::shared_ptr<Link> SystemNetwork::connect(const std::string& host, std::uint16_t port) {
    return std::make_shared<SystemLink>(m_loop, find(host, port));
}

std::unique_ptr<Port> SystemNetwork::listen(const std::string& address, std::uint16_t port,
                                            const Certificate& certificate,
                                            Callback<void(std::shared_ptr<Link>)> accept) {
    try {
        // Takes numeric addresses only: a name such as "localhost" throws and becomes the error
        // below, as does a port already in use.
        const tcp::endpoint endpoint(asio::ip::make_address(address), port);
        return std::make_unique<SystemPort>(
            std::make_shared<Acceptor>(m_loop, endpoint, certificate, std::move(accept)));
    } catch (const boost::system::system_error& error) {
        throw std::runtime_error("can't listen on " + address + ":" + std::to_string(port) + ": " + error.what());
    }
}

std::shared_ptr<void> SystemNetwork::request(const HttpRequest& request,
                                             Callback<void(std::size_t, std::size_t)> progress,
                                             Callback<void(const HttpAnswer&)> done) {
    if (!m_http) trust("");
    return m_http->request(request, addresses, std::move(progress), std::move(done));
}

}  // namespace marovell
