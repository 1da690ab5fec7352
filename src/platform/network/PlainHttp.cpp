/*
 * Runs one HTTP request over a Socket of its own. curl takes the url apart, the request is written
 * when the socket is connected, and Beast parses the answer piece by piece. An answer is whole
 * when the parser says so or, if it carries no length, when the peer closes. Results and errors
 * alike go to m_done, and the socket's callbacks are bound to the object, which lives as long as
 * the pointer handed out.
 */
#include "platform/network/PlainHttp.h"

#include <curl/curl.h>

#include <boost/asio/buffer.hpp>
#include <boost/beast/http/parser.hpp>
#include <boost/beast/http/string_body.hpp>
#include <boost/beast/http/write.hpp>
#include <limits>
#include <sstream>

#include "platform/Letters.h"
#include "platform/World.h"
#include "platform/network/Socket.h"

namespace marovell {
namespace {

namespace http = boost::beast::http;

class Url {
public:
    explicit Url(const std::string& text) : m_url(curl_url(), &curl_url_cleanup) {
        // Without flags curl takes no url that lacks a scheme.
        m_valid = curl_url_set(m_url.get(), CURLUPART_URL, text.c_str(), 0) == CURLUE_OK;
    }
    bool valid() const { return m_valid && part(CURLUPART_SCHEME).starts_with("http"); }
    std::string part(CURLUPart which) const {
        char* found = nullptr;
        // The flag fills in the port that the scheme implies, 80 for http and 443 for https, so
        // that a valid url has a number for stoi.
        if (curl_url_get(m_url.get(), which, &found, CURLU_DEFAULT_PORT) != CURLUE_OK) return {};
        const std::string text = found;
        curl_free(found);
        return text;
    }
    // Path and query as the request line carries them, without a fragment: "/a?b=1#c" gives
    // "/a?b=1".
    std::string target() const {
        const std::string query = part(CURLUPART_QUERY);
        return part(CURLUPART_PATH) + (query.empty() ? "" : "?" + query);
    }

private:
    std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> m_url;
    bool m_valid;
};

std::string write(const HttpRequest& request, const Url& url) {
    http::request<http::string_body> message;
    message.method_string(request.method);
    message.target(url.target());
    message.set(http::field::host, url.part(CURLUPART_HOST));
    // insert keeps earlier fields of the same name, where set would replace them.
    for (const auto& [name, value] : request.headers) message.insert(name, value);
    message.body() = request.body;
    // Asks the server to close after its answer, as the socket serves this request alone.
    message.keep_alive(false);
    message.prepare_payload();
    std::ostringstream text;
    text << message;
    return text.str();
}

class PlainHttp : public Owner {
public:
    PlainHttp(const HttpRequest& request, Callback<void(std::size_t, std::size_t)> progress,
              Callback<void(const HttpAnswer&)> done)
        : m_progress(std::move(progress)), m_done(std::move(done)) {
        // Beast limits the body of an answer by default and would fail longer ones.
        m_parser.body_limit(std::numeric_limits<std::uint64_t>::max());
        const auto take = [this](Bytes data) {
            m_input.append(reinterpret_cast<const char*>(data.data()), data.size());
            read();
        };
        m_socket.onData = {*this, take};
        m_socket.onClosed = {*this, [this] { end(); }};
        m_socket.onError = {*this, [this](const std::string& reason) { m_done({.error = reason}); }};

        const Url url(request.url);
        if (!url.valid()) {
            // Posted rather than called, so that the caller already holds the result when done
            // runs.
            World::current().loop().post({*this, [this] { m_done({.error = "not an http url"}); }});
            return;
        }
        // The text is written now and kept in the callback, because the request is only a
        // reference and may be gone by then.
        m_socket.onConnected = {*this, [this, text = write(request, url)] { m_socket.write(bytesOf(text)); }};
        const auto port = static_cast<std::uint16_t>(std::stoi(url.part(CURLUPART_PORT)));
        m_socket.connect(url.part(CURLUPART_HOST), port, request.timeout);
    }

private:
    void read() {
        boost::beast::error_code error;
        // The parser stops behind the header, so the body needs another round. need_more ends the
        // loop too and leaves the rest in m_input for the next data.
        while (!m_input.empty() && !m_parser.is_done() && !error) {
            m_input.erase(0, m_parser.put(boost::asio::buffer(m_input), error));
        }
        if (error && error != http::error::need_more) return m_done({.error = error.message()});
        if (m_parser.is_done()) return finish();
        // Reached only while the answer is incomplete. A chunked one has no length, so its total
        // is told as 0.
        if (m_parser.is_header_done()) m_progress(m_parser.get().body().size(), m_parser.content_length().value_or(0));
    }

    void end() {
        boost::beast::error_code error;
        // Tells the parser that nothing more comes. This completes an answer without a length,
        // while one that is short of its length stays undone and becomes an error.
        if (m_parser.got_some()) m_parser.put_eof(error);
        if (!m_parser.is_done()) return m_done({.error = "closed without a whole answer"});
        finish();
    }

    void finish() {
        auto message = m_parser.release();
        HttpAnswer answer{.status = static_cast<int>(message.result_int()), .body = std::move(message.body())};
        for (const auto& header : message) {
            // Small letters, since valueOf compares names exactly.
            answer.headers.emplace_back(inSmallLetters(std::string(header.name_string())), std::string(header.value()));
        }
        m_done(answer);
    }

    Callback<void(std::size_t, std::size_t)> m_progress;
    Callback<void(const HttpAnswer&)> m_done;
    std::string m_input;
    http::response_parser<http::string_body> m_parser;
    Socket m_socket;
};

}  // namespace

std::shared_ptr<void> requestInTheClear(const HttpRequest& request, Callback<void(std::size_t, std::size_t)> progress,
                                        Callback<void(const HttpAnswer&)> done) {
    // Though its type is void, the pointer still destroys a PlainHttp, and the socket with it,
    // when the last share goes.
    return std::make_shared<PlainHttp>(request, std::move(progress), std::move(done));
}

}  // namespace marovell
