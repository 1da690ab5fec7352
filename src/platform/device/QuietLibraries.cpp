/*
 * Points the error descriptor at /dev/null and later restores it from a duplicate; if either can't
 * be had, the stream stays as it was.
 */
#include "platform/device/QuietLibraries.h"

#include <fcntl.h>
#include <unistd.h>

#include <cstdio>

namespace marovell {

QuietLibraries::QuietLibraries() {
    // Text buffered so far still belongs on the terminal.
    std::fflush(stderr);
    const int nowhere = open("/dev/null", O_WRONLY | O_CLOEXEC);
    if (nowhere < 0) return;
    m_terminal = fcntl(STDERR_FILENO, F_DUPFD_CLOEXEC, 0);
    if (m_terminal >= 0) dup2(nowhere, STDERR_FILENO);
    close(nowhere);
}

QuietLibraries::~QuietLibraries() {
    if (m_terminal < 0) return;
    std::fflush(stderr);
    dup2(m_terminal, STDERR_FILENO);
    close(m_terminal);
}

}  // namespace marovell
