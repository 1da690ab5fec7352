/*
 * Collects the bytes of each connection, parses one request at a time out of them and hands it to
 * onRequest with a reply that may be called later. While a request waits there is no parser, so
 * bytes behind it stay in the input until the answer sets up a new parser and reads on. A reply
 * holds its connection only weakly. The server's list keeps the connections alive, and one that
 * leaves disposes itself and is erased from it.
 */
#include "platform/network/HttpServer.h"

#include <boost/asio/buffer.hpp>
#include <boost/beast/http/parser.hpp>
#include <boost/beast/http/string_body.hpp>
#include <boost/beast/http/write.hpp>
#include <optional>
#include <sstream>

#include "platform/Letters.h"
#include "platform/Timer.h"
#include "platform/World.h"

namespace marovell {
namespace {

namespace http = boost::beast::http;

constexpr std::size_t longestRequest = 64 << 10;
constexpr std::size_t mostUnsent = 1 << 20;  // of earlier answers, when the next request comes
constexpr Duration timeToAsk = 30s;          // for a whole request, from the connection or the answer before

HttpRequest unpack(http::request<http::string_body> message) {
    HttpRequest request;
    request.method = std::string(message.method_string());
    for (const auto& header : message) {
        request.headers.emplace_back(inSmallLetters(std::string(header.name_string())), std::string(header.value()));
    }
    const std::string target(message.target());
    // For "/a?b=1" this is 2: the url is "/a" and the form is read from "b=1". Without a ? it is
    // the whole size and the form starts empty.
    const std::size_t path = std::min(target.find('?'), target.size());
    request.url = decodeUrl(target.substr(0, path));
    request.form = decodeForm(std::string_view(target).substr(std::min(path + 1, target.size())));
    if (valueOf(request.headers, "content-type").starts_with("application/x-www-form-urlencoded")) {
        // Behind the fields of the url, so valueOf finds the url's value first when both carry a
        // name.
        for (auto& field : decodeForm(message.body())) request.form.push_back(std::move(field));
    } else {
        request.body = std::move(message.body());
    }
    return request;
}

}  // namespace

// A connection on which requests come one after another, each read when the one before is answered.
class HttpServer::Client : public Owner {
public:
    Client(HttpServer& server, std::shared_ptr<Socket> socket) : m_server(server), m_socket(std::move(socket)) {
        const auto take = [this](Bytes data) {
            m_input.append(reinterpret_cast<const char*>(data.data()), data.size());
            read();
            // What is left after reading is the start of an unfinished request or whatever came in
            // behind one that waits; the limit holds for both.
            if (m_input.size() > longestRequest) leave();
        };
        m_socket->onData = {*this, take};
        m_socket->onClosed = {*this, [this] { leave(); }};
        m_socket->onError = {*this, [this](const std::string&) { leave(); }};
        m_deadline.onTick = {*this, [this] { leave(); }};
        awaitRequest();
    }

    void answer(const HttpAnswer& answer) {
        if (disposed()) return;
        if (!answer.arrived()) return leave();
        http::response<http::string_body> message;
        message.result(static_cast<unsigned>(answer.status));
        message.body() = answer.body;
        for (const auto& [name, value] : answer.headers) message.insert(name, value);
        message.keep_alive(m_staysOpen);
        // Sets the length from the body, so the body must be in place by now.
        message.prepare_payload();
        std::ostringstream text;
        text << message;
        m_socket->write(bytesOf(text.str()));
        if (!m_staysOpen) return leave();
        awaitRequest();
        // Requests behind the answered one may already lie in the input, and no new data need come
        // to wake them. When the answer is given from within read, this call returns at once and
        // the loop there goes on.
        read();
    }

private:
    // A request that waits for its answer.
    struct Pending {
        explicit Pending(const std::shared_ptr<Owner>& asking) : client(std::static_pointer_cast<Client>(asking)) {}
        // Runs when the last copy of the reply is let go. After an answer the client is already
        // empty and nothing is sent.
        ~Pending() { answer({.status = 500}); }
        void answer(const HttpAnswer& answer) {
            if (const auto asking = std::exchange(client, {}).lock()) asking->answer(answer);
        }
        std::weak_ptr<Client> client;
    };

    void awaitRequest() {
        // A parser takes a single message, so every request gets a new one.
        m_parser.emplace().body_limit(longestRequest);
        m_deadline.start();
    }

    void read() {
        if (std::exchange(m_reading, true)) return;  // answered at once: the requests behind it are read below
        // Ends when the connection is gone, a request waits for its answer, or the input is used
        // up or too short to go on.
        while (!disposed() && m_parser && !m_input.empty() && readOn()) {
        }
        m_reading = false;
    }

    bool readOn() {
        boost::beast::error_code error;
        // Only the bytes that the parser used are erased; a header that is cut off stays until
        // more data comes. The parser stops behind the header, so a body takes another round.
        m_input.erase(0, m_parser->put(boost::asio::buffer(m_input), error));
        if (error == http::error::need_more) return false;
        if (error) {
            refuse();
        } else if (m_parser->is_done()) {
            serve();
        }
        return true;
    }

    void serve() {
        // Answers that the peer doesn't read pile up in the socket, so it gets no further ones
        // beyond this amount.
        if (m_socket->unsent() > mostUnsent) return leave();
        m_deadline.stop();
        // Noted for the answer, as the message leaves the parser in the next step.
        m_staysOpen = m_parser->get().keep_alive();
        const HttpRequest request = unpack(m_parser->release());
        // Must come before the handler: an answer given at once sets up the next parser, which a
        // later reset would throw away.
        m_parser.reset();
        // Shared by all copies of the reply. If the handler keeps none, the 500 goes out when this
        // method ends.
        const auto pending = std::make_shared<Pending>(shared_from_this());
        World::current().loop().guard(
            [&] { m_server.onRequest(request, [pending](const HttpAnswer& answer) { pending->answer(answer); }); });
    }

    void refuse() {
        // Where the next request would begin is unknown after an error, so the connection closes
        // behind the 400.
        m_staysOpen = false;
        answer({.status = 400});
    }

    void leave() {
        // Keeps the client alive to the end of this method, since the erase may drop the last
        // other share.
        const auto self = std::static_pointer_cast<Client>(shared_from_this());
        dispose();
        std::erase(m_server.m_clients, self);
    }

    void onDispose() override { m_socket->close(); }

    HttpServer& m_server;
    std::shared_ptr<Socket> m_socket;
    std::string m_input;
    std::optional<http::request_parser<http::string_body>> m_parser;  // none while a request waits
    Timer m_deadline{timeToAsk};
    bool m_reading = false;
    bool m_staysOpen = true;
};

HttpServer::HttpServer(std::uint16_t port, const std::string& address, const Certificate& certificate)
    : m_listener(port, address, certificate) {
    const auto accept = [this](std::shared_ptr<Socket> socket) {
        // The client must be held by a shared pointer, because serve and leave call
        // shared_from_this.
        m_clients.push_back(std::make_shared<Client>(*this, std::move(socket)));
    };
    m_listener.onAccept = {*this, accept};
}

// Defined here because the list of clients can only be destroyed where Client is complete.
HttpServer::~HttpServer() = default;

void HttpServer::onDispose() {
    m_listener.dispose();
    // Walks over a list taken out of the member, so that changes to m_clients can't disturb the
    // loop.
    for (const auto& client : std::exchange(m_clients, {})) client->dispose();
}

}  // namespace marovell
