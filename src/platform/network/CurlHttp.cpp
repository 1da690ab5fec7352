/*
 * Runs HTTP requests through a curl multi handle, driven by the loop. libcurl names the sockets
 * and the time-out it waits for through watch() and waitFor(), which put waits on the loop's
 * io_context. What comes due goes to act(), which lets libcurl work and hands ended transfers to
 * their Request. A Request gathers headers and body as they arrive and posts progress and answer
 * to the loop instead of calling back from within libcurl. The caller must keep the pointer that
 * request() returns, because the transfer ends with it.
 */
#include "platform/network/CurlHttp.h"

#include <curl/curl.h>
#include <openssl/err.h>
#include <openssl/ssl.h>

#include <boost/asio/io_context.hpp>
#include <boost/asio/posix/stream_descriptor.hpp>
#include <cstdlib>

#include "platform/Letters.h"

namespace marovell {

using Error = boost::system::error_code;
using Descriptor = boost::asio::posix::stream_descriptor;

namespace {

class HeaderLines {
public:
    // The list is released before it grows, so reset() finds nothing to free and simply takes the
    // head that curl_slist_append returns.
    void add(const std::string& line) { m_lines.reset(curl_slist_append(m_lines.release(), line.c_str())); }
    curl_slist* get() const { return m_lines.get(); }

private:
    std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> m_lines{nullptr, &curl_slist_free_all};
};

// 64 MiB, which is 67,108,864 bytes of body.
constexpr std::size_t longestAnswer = 64 << 20;

// libcurl calls this for a new SSL context. The set1 function takes a reference of its own, so the
// end of the context leaves the shared store alive.
CURLcode trust(CURL*, void* context, void* authorities) {
    SSL_CTX_set1_cert_store(static_cast<SSL_CTX*>(context), static_cast<X509_STORE*>(authorities));
    return CURLE_OK;
}

// Reads the system's authorities and then each certificate in the PEM text, until no further one
// can be read.
std::shared_ptr<X509_STORE> authorities(const std::string& oneMore) {
    const std::shared_ptr<X509_STORE> all(X509_STORE_new(), &X509_STORE_free);
    X509_STORE_set_default_paths(all.get());
    const std::unique_ptr<BIO, decltype(&BIO_free)> text(BIO_new_mem_buf(oneMore.data(), int(oneMore.size())),
                                                         &BIO_free);
    while (X509* const certificate = PEM_read_bio_X509(text.get(), nullptr, nullptr, nullptr)) {
        X509_STORE_add_cert(all.get(), certificate);
        // The store holds its own reference, so the one from reading is given back.
        X509_free(certificate);
    }
    ERR_clear_error();  // the end of the text counts as one
    return all;
}

// A proxy can't reach what serves under another name.
std::string withoutProxy(const Addresses& addresses) {
    // CURLOPT_NOPROXY replaces this variable, so its hosts are carried over. With "a.org" in it
    // and a place for "b.org:443", the result is "a.org,b.org".
    const char* const others = std::getenv("no_proxy");
    std::string hosts = others ? others : "";
    for (const auto& [name, place] : addresses) hosts += "," + name.substr(0, name.rfind(':'));
    return hosts;
}

}  // namespace

// One transfer, which is in the multi handle from the constructor to the destructor. libcurl keeps
// bare pointers to this object, its error buffer, its body and its lists, so they must stay where
// they are as long as it runs. Destroying a Request that hasn't finished drops the transfer, and
// `done` isn't called.
class CurlHttp::Request {
public:
    Request(std::shared_ptr<CurlHttp> http, const HttpRequest& request, const Addresses& addresses,
            Callback<void(std::size_t, std::size_t)> progress, Callback<void(const HttpAnswer&)> done)
        : m_http(std::move(http)), m_body(request.body), m_progress(std::move(progress)), m_done(std::move(done)) {
        set(CURLOPT_PRIVATE, this);
        set(CURLOPT_ERRORBUFFER, m_error);
        set(CURLOPT_URL, request.url.c_str());
        set(CURLOPT_PROTOCOLS_STR, "http,https");
        set(CURLOPT_REDIR_PROTOCOLS_STR, inSmallLetters(request.url).starts_with("https:") ? "https" : "http,https");
        set(CURLOPT_FOLLOWLOCATION, 1L);
        set(CURLOPT_MAXREDIRS, 10L);
        set(CURLOPT_ACCEPT_ENCODING, "");
        set(CURLOPT_CONNECTTIMEOUT_MS, request.timeout);
        set(CURLOPT_QUICK_EXIT, 1L);  // else cancelling waits for a name server that doesn't answer
        describe(request);
        place(addresses);
        verify();
        receive();
        // Comes last, since the options must be complete: libcurl now asks for a time-out through
        // waitFor(), and the transfer gets going from the loop.
        curl_multi_add_handle(m_http->m_multi, m_easy.get());
    }

    ~Request() { curl_multi_remove_handle(m_http->m_multi, m_easy.get()); }

    void finish(CURLcode result) {
        // The exchange allows one repetition, and only for a GET. A second send error, or the
        // first of another method, is reported like any other failure.
        if (result == CURLE_SEND_ERROR && std::exchange(m_mayReuse, false)) return repeatOnNewConnection();
        if (result == CURLE_OK) {
            long status = 0;
            curl_easy_getinfo(m_easy.get(), CURLINFO_RESPONSE_CODE, &status);
            m_answer.status = int(status);
        } else {
            // Also drops headers and body that had arrived, so a failed answer carries nothing but
            // its error. The buffer has the more exact text, but libcurl may leave it empty.
            m_answer = {.error = *m_error ? m_error : curl_easy_strerror(result)};
        }
        if (m_done) {
            // The callback is copied and the answer moved into the job, because this Request may
            // be gone when the job runs.
            m_http->m_loop.post({m_done.binding(), [done = m_done, answer = std::move(m_answer)] { done(answer); }});
        }
    }

private:
    template <class Value>
    void set(CURLoption option, Value value) {
        curl_easy_setopt(m_easy.get(), option, value);
    }
    template <class Number, class Unit>
    void set(CURLoption milliseconds, std::chrono::duration<Number, Unit> time) {
        set(milliseconds, long(std::chrono::ceil<std::chrono::milliseconds>(time).count()));
    }

    // Servers close what lies idle, and libcurl gives a request up when it has met five such connections.
    void repeatOnNewConnection() {
        // An easy handle that has ended starts again only when it is removed and added anew.
        curl_multi_remove_handle(m_http->m_multi, m_easy.get());
        m_answer = {};
        set(CURLOPT_FRESH_CONNECT, 1L);
        curl_multi_add_handle(m_http->m_multi, m_easy.get());
    }

    // The list is handed to libcurl at the very end, because the first line added changes its head
    // from null.
    void describe(const HttpRequest& request) {
        for (const auto& [name, value] : request.headers) m_headers.add(name + ": " + value);
        if (request.method == "POST") {
            set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(m_body.size()));
            set(CURLOPT_POSTFIELDS, m_body.c_str());
            // Without these, libcurl calls every body a form and asks before it sends a long one.
            if (valueOf(request.headers, "Content-Type").empty()) m_headers.add("Content-Type:");
            // A name and a colon without a value tell libcurl to leave out a header that it would
            // add itself.
            m_headers.add("Expect:");
        } else if (request.method != "GET") {
            set(CURLOPT_CUSTOMREQUEST, request.method.c_str());
        }
        // On a connection that was used before, libcurl may send a request twice.
        m_mayReuse = request.method == "GET";
        set(CURLOPT_FRESH_CONNECT, m_mayReuse ? 0L : 1L);
        set(CURLOPT_HTTPHEADER, m_headers.get());
    }

    void place(const Addresses& addresses) {
        // A name "game:443" with the place "localhost:8443" gives "game:443:localhost:8443". Only
        // the connection goes elsewhere; the URL, the Host header and the certificate check keep
        // the name.
        for (const auto& [name, place] : addresses) m_places.add(name + ":" + place);
        set(CURLOPT_CONNECT_TO, m_places.get());
        // libcurl copies this string, so a temporary will do. It doesn't copy lists, which is why
        // m_places is a member.
        if (!addresses.empty()) set(CURLOPT_NOPROXY, withoutProxy(addresses).c_str());
    }

    // The authorities that are already read answer for the server; libcurl would read them anew for every connection.
    void verify() {
        set(CURLOPT_CAINFO, nullptr);
        set(CURLOPT_CAPATH, nullptr);
        set(CURLOPT_SSL_CTX_FUNCTION, &trust);
        set(CURLOPT_SSL_CTX_DATA, m_http->m_authorities.get());
    }

    void receive() {
        set(CURLOPT_MAXFILESIZE_LARGE, curl_off_t(longestAnswer));  // where the length is announced
        set(CURLOPT_WRITEDATA, this);
        const auto onBody = [](const char* data, std::size_t, std::size_t size, void* self) {
            std::string& body = static_cast<Request*>(self)->m_answer.body;
            // The length needn't be announced, so what arrives is counted too. With 67,108,000
            // bytes held, 1,000 more would make 67,109,000, which is over the limit, and none of
            // them is appended.
            if (body.size() + size > longestAnswer) return std::size_t(0);  // ends the request
            body.append(data, size);
            return size;
        };
        set(CURLOPT_WRITEFUNCTION, +onBody);
        set(CURLOPT_HEADERDATA, this);
        const auto onHeader = [](const char* data, std::size_t, std::size_t size, void* self) {
            static_cast<Request*>(self)->readHeader({data, size});
            return size;
        };
        set(CURLOPT_HEADERFUNCTION, +onHeader);
        set(CURLOPT_NOPROGRESS, 0L);
        set(CURLOPT_XFERINFODATA, this);
        const auto onProgress = [](void* self, curl_off_t total, curl_off_t received, curl_off_t, curl_off_t) {
            static_cast<Request*>(self)->tellProgress(received, total);
            return 0;
        };
        set(CURLOPT_XFERINFOFUNCTION, +onProgress);
    }

    // Turns "Content-Type: text/html" with its line end into "content-type" and "text/html". Lines
    // without a colon, such as the empty one after the headers, are left out; a repeated name gets
    // an entry each time.
    void readHeader(std::string_view line) {
        if (line.starts_with("HTTP/")) m_answer.headers.clear();  // those before belong to a redirect
        const std::size_t colon = line.find(':');
        if (colon == std::string_view::npos) return;
        std::string_view value = line.substr(colon + 1);
        value.remove_prefix(std::min(value.find_first_not_of(" \t"), value.size()));
        // For a value of nothing but blanks, find_last_not_of gives npos, and npos + 1 is 0, so
        // the value becomes empty.
        value = value.substr(0, value.find_last_not_of(" \t\r\n") + 1);
        m_answer.headers.emplace_back(inSmallLetters(std::string(line.substr(0, colon))), value);
    }

    void tellProgress(std::size_t received, std::size_t total) {
        // libcurl calls this also when nothing new has come, so only a changed count is posted.
        // The total is 0 while the length is unknown.
        if (received == std::exchange(m_received, received) || !m_progress) return;
        m_http->m_loop.post(
            {m_progress.binding(), [progress = m_progress, received, total] { progress(received, total); }});
    }

    // Declared first and so destroyed last: the multi handle outlives m_easy.
    std::shared_ptr<CurlHttp> m_http;
    std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> m_easy{curl_easy_init(), &curl_easy_cleanup};
    const std::string m_body;
    HeaderLines m_headers;
    HeaderLines m_places;
    char m_error[CURL_ERROR_SIZE] = "";
    HttpAnswer m_answer;
    std::size_t m_received = 0;
    bool m_mayReuse = false;  // a connection
    Callback<void(std::size_t, std::size_t)> m_progress;
    Callback<void(const HttpAnswer&)> m_done;
};

// A socket of libcurl's and what is to be heard of it. It stays libcurl's to close.
struct CurlHttp::Watch {
    Watch(SystemLoop& loop, int socket) : descriptor(loop.events(), socket) {}
    // Without the release, the descriptor's own destructor would close the socket.
    ~Watch() { descriptor.release(); }

    Descriptor descriptor;
    int wanted = 0;   // CURL_POLL_IN, CURL_POLL_OUT or both
    int awaited = 0;  // what the loop has been asked for
};

// The object must be owned by a shared_ptr, as request() takes a share of it and the waits hold
// weak pointers to it. The callbacks get the bare pointer, which is good until the multi handle is
// cleaned up.
CurlHttp::CurlHttp(SystemLoop& loop, const std::string& authority)
    : m_loop(loop), m_timer(loop.events()), m_authorities(authorities(authority)), m_multi(curl_multi_init()) {
    curl_multi_setopt(m_multi, CURLMOPT_SOCKETDATA, this);
    const auto onSocket = [](CURL*, curl_socket_t socket, int events, void* self, void*) {
        static_cast<CurlHttp*>(self)->watch(socket, events);
        return 0;
    };
    curl_multi_setopt(m_multi, CURLMOPT_SOCKETFUNCTION, +onSocket);
    curl_multi_setopt(m_multi, CURLMOPT_TIMERDATA, this);
    const auto onTimer = [](CURLM*, long milliseconds, void* self) {
        static_cast<CurlHttp*>(self)->waitFor(milliseconds);
        return 0;
    };
    curl_multi_setopt(m_multi, CURLMOPT_TIMERFUNCTION, +onTimer);
}

CurlHttp::~CurlHttp() {
    // No transfer is left here, since each Request holds a share of this object. libcurl may still
    // call watch() while it closes idle connections; m_watches exists until after this body.
    curl_multi_cleanup(m_multi);
}

std::shared_ptr<void> CurlHttp::request(const HttpRequest& request, const Addresses& addresses,
                                        Callback<void(std::size_t, std::size_t)> progress,
                                        Callback<void(const HttpAnswer&)> done) {
    return std::make_shared<Request>(shared_from_this(), request, addresses, std::move(progress), std::move(done));
}

void CurlHttp::watch(int socket, int events) {
    const auto known = m_watches.find(socket);
    // The system may soon give the same number to another socket, so the descriptor lets go at
    // once. A handler still under way shares the Watch and learns from `wanted` that it has
    // nothing to do.
    if (events == CURL_POLL_REMOVE) {
        if (known == m_watches.end()) return;
        known->second->wanted = 0;
        known->second->descriptor.release();
        m_watches.erase(known);
        return;
    }
    const auto watch = known != m_watches.end() ? known->second : std::make_shared<Watch>(m_loop, socket);
    m_watches[socket] = watch;
    watch->wanted = events;
    wait(watch, CURL_POLL_IN);
    wait(watch, CURL_POLL_OUT);
}

// Keeps at most one wait at work for each direction. An async_wait reports once, so the handler
// asks again as long as libcurl wants the event.
void CurlHttp::wait(const std::shared_ptr<Watch>& watch, int event) {
    if ((watch->wanted & event) == 0 || (watch->awaited & event) != 0) return;
    watch->awaited |= event;
    // The handler shares the Watch, so the descriptor lives until it has run, but it holds
    // CurlHttp weakly, so that a silent socket doesn't keep it alive.
    const auto onEvent = [here = weak_from_this(), watch, event](Error error) {
        // Cleared before any return, or a later watch() would take this wait for one still at
        // work.
        watch->awaited &= ~event;
        const auto self = here.lock();
        if (error || !self || (watch->wanted & event) == 0) return;
        self->act(watch->descriptor.native_handle(), event);
        // act() may have made libcurl drop the socket or change its wishes; wait() looks at
        // `wanted` anew.
        self->wait(watch, event);
    };
    watch->descriptor.async_wait(event == CURL_POLL_IN ? Descriptor::wait_read : Descriptor::wait_write, onEvent);
}

void CurlHttp::waitFor(long milliseconds) {
    // With a negative time libcurl takes its time-out back.
    if (milliseconds < 0) {
        m_timer.cancel();
        return;
    }
    // A new expiry cancels the wait before, whose handler then gets an error and does nothing.
    // Even 0 goes through the loop, because libcurl mustn't be entered again from its own
    // callback.
    m_timer.expires_after(std::chrono::milliseconds(milliseconds));
    m_timer.async_wait([here = weak_from_this()](Error error) {
        const auto self = here.lock();
        if (!error && self) self->act(CURL_SOCKET_TIMEOUT, 0);
    });
}

void CurlHttp::act(int socket, int events) {
    int running = 0;
    curl_multi_socket_action(m_multi, socket, events, &running);
    int waiting = 0;
    // One action can end several transfers, so the messages are read until none is left.
    while (const CURLMsg* const message = curl_multi_info_read(m_multi, &waiting)) {
        Request* request = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &request);
        // The result is passed by value: finish() may remove the easy handle, and the message
        // isn't valid after that.
        if (message->msg == CURLMSG_DONE) request->finish(message->data.result);
    }
}

}  // namespace marovell
