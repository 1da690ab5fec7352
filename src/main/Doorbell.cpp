#include "main/Doorbell.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <array>

namespace marovell {

Doorbell::Doorbell(const Path& pipe) {
    ::mkfifo(pipe.c_str(), S_IRUSR | S_IWUSR);
    m_pipe = ::open(pipe.c_str(), O_RDONLY | O_NONBLOCK | O_CLOEXEC);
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
bool Doorbell::ring(const Path& pipe, const std::string& link) {
    const int bell = ::open(pipe.c_str(), O_WRONLY | O_NONBLOCK | O_CLOEXEC);
    if (bell < 0) return false;
    const std::string call = link + "\n";
    const bool isHeard = ::write(bell, call.data(), call.size()) == ssize_t(call.size());
    ::close(bell);
    return isHeard;
}

}  // namespace marovell
