#pragma once

#include <string>
#include <vector>

#include "platform/Loop.h"
#include "platform/network/Network.h"

namespace marovell {

// The practice service serves under the names of the real web hosts. So it is its own certificate authority, which the
// game is told to trust: made at the first run, kept for ten years, and never used for anything else.
class CertificateAuthority {
public:
    explicit CertificateAuthority(Duration date);        // a new one
    explicit CertificateAuthority(Certificate earlier);  // throws std::runtime_error when it is damaged

    const Certificate& certificate() const { return m_own; }
    bool validAt(Duration date) const;

    // For a server with these names or addresses; valid for a year.
    Certificate issue(const std::vector<std::string>& hosts, Duration date) const;

private:
    Certificate m_own;
};

}  // namespace marovell
