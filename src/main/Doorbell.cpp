#include "main/Doorbell.h"

#include <fcntl.h>
#include <poll.h>
#include <sys/ioctl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <array>

namespace marovell {
namespace {

// A backup may have made a plain file of it, which takes every call and lets nobody hear it.
bool isPipe(const Path& file) {
    std::error_code error;
    return std::filesystem::is_fifo(file, error);
}

int openPipe(const Path& pipe, int access) {
    return isPipe(pipe) ? ::open(pipe.c_str(), access | O_NONBLOCK | O_CLOEXEC) : -1;
}

// A game that hangs leaves the call in the pipe.
bool isTaken(int bell, Duration patience) {
    constexpr Duration betweenLooks = 50ms;
    for (int unheard = 0;; patience -= betweenLooks) {
        if (::ioctl(bell, FIONREAD, &unheard) == 0 && unheard == 0) return true;
        pollfd reader{.fd = bell, .events = 0, .revents = 0};
        const bool isGone = ::poll(&reader, 1, betweenLooks / 1ms) > 0;
        if (isGone || patience <= 0s) return false;
    }
}

}  // namespace

Doorbell::Doorbell(const Path& pipe) {
    std::error_code error;
    if (!isPipe(pipe)) std::filesystem::remove(pipe, error);
    ::mkfifo(pipe.c_str(), S_IRUSR | S_IWUSR);
    m_pipe = openPipe(pipe, O_RDONLY);
    m_timer.onTick = {*this, [this] { listen(); }};
    if (m_pipe >= 0) m_timer.start();
}

void Doorbell::listen() {
    std::array<char, 4096> part;
    for (ssize_t size = 0; (size = ::read(m_pipe, part.data(), part.size())) > 0;) {
        m_heard.append(part.data(), std::size_t(size));
    }
    for (auto end = m_heard.find('\n'); end != m_heard.npos; end = m_heard.find('\n')) {
        const std::string link = m_heard.substr(0, end);
        m_heard.erase(0, end + 1);
        onRing(link);
    }
}

void Doorbell::onDispose() {
    m_timer.stop();
    if (m_pipe >= 0) ::close(std::exchange(m_pipe, -1));
}

// Nobody can open a pipe like this that has no reader.
bool Doorbell::ring(const Path& pipe, const std::string& link, Duration patience) {
    const int bell = openPipe(pipe, O_WRONLY);
    if (bell < 0) return false;
    const std::string call = link + "\n";
    const bool isHeard = ::write(bell, call.data(), call.size()) == ssize_t(call.size()) && isTaken(bell, patience);
    ::close(bell);
    return isHeard;
}

}  // namespace marovell
