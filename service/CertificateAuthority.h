#pragma once

#include <string>
#include <vector>

#include "platform/Loop.h"
#include "platform/network/Network.h"

namespace marovell {

// The practice service serves under the names of the real web hosts. So it is its own certificate authority, which the
// game is told to trust: made at the first run and never used for anything else. Its papers are valid at any time,
// since a machine's clock may be wrong today and right tomorrow.
class CertificateAuthority {
public:
    CertificateAuthority();                              // a new one
    explicit CertificateAuthority(Certificate earlier);  // throws std::runtime_error when it is damaged

    const Certificate& certificate() const { return m_own; }
    bool validAt(Duration date) const;  // those of earlier versions had their time

    // For a server with these names or addresses.
    Certificate issue(const std::vector<std::string>& hosts) const;

private:
    Certificate m_own;
};

}  // namespace marovell
