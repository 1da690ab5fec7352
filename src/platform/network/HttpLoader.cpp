/*
 * Runs one request at a time and watches for silence. Loading cancels the attempt before, packs
 * the form and binds progress, answer and timer to a fresh Owner; dropping that Owner silences all
 * three. Progress only notes the moment of the last sign, and the timer, once due, gives up or
 * waits for the time that is left.
 */
#include "platform/network/HttpLoader.h"

#include "platform/Platform.h"
#include "platform/World.h"
#include "platform/network/Network.h"

namespace marovell {
namespace {

// Puts the form where it travels: into the body of a POST, else behind the url.
void pack(HttpRequest& request) {
    if (request.form.empty()) return;
    const std::string form = encodeForm(std::exchange(request.form, {}));
    if (request.method == "POST") {
        request.body = form;
        request.headers.emplace_back("Content-Type", "application/x-www-form-urlencoded");
    } else {
        request.url += (request.url.find('?') == std::string::npos ? "?" : "&") + form;
    }
}

}  // namespace

void HttpLoader::load(HttpRequest request, Callback<void(const HttpAnswer&)> done) {
    cancel();
    if (disposed()) return;
    const Platform& platform = World::current().platform();
    pack(request);
    m_done = std::move(done);
    m_timeout = request.timeout;
    m_lastSign = platform.loop.now();
    m_attempt = std::make_unique<Owner>();
    const auto progress = [this](std::size_t received, std::size_t total) {
        m_lastSign = World::current().loop().now();
        onProgress(received, total);
    };
    m_request = platform.network.request(request, {*m_attempt, progress},
                                         {*m_attempt, [this](const HttpAnswer& answer) { finish(answer); }});
    watch();
}

void HttpLoader::cancel() {
    m_attempt.reset();
    m_request.reset();
}

void HttpLoader::watch() {
    Loop& loop = World::current().loop();
    // With a timeout of 30s and the last sign at 12s, the check at 30s finds 12s left and comes
    // back at 42s.
    const Duration left = m_lastSign + m_timeout - loop.now();
    if (left <= 0s) return finish({.error = "no answer in time"});
    loop.after(left, {*m_attempt, [this] { watch(); }});
}

void HttpLoader::finish(const HttpAnswer& answer) {
    // Taken out before the call, since done may load the next request, which sets m_done anew.
    const auto done = std::exchange(m_done, nullptr);
    cancel();
    done(answer);
}

}  // namespace marovell
