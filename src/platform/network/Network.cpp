/*
 * Looks up where a host and port really lead and splits the entry at its last colon. With
 * "example.com:443" mapped to "localhost:8443" the result is localhost and 8443; without an entry,
 * host and port come back unchanged.
 */
#include "platform/network/Network.h"

#include <charconv>
#include <stdexcept>

namespace marovell {

HostPort Network::find(const std::string& host, std::uint16_t port) const {
    const auto found = addresses.find(host + ":" + std::to_string(port));
    if (found == addresses.end()) return {host, port};
    const std::string& address = found->second;
    const std::size_t colon = address.rfind(':');
    HostPort result{address.substr(0, colon), 0};
    if (colon != std::string::npos) {
        std::from_chars(address.data() + colon + 1, address.data() + address.size(), result.port);
    }
    // from_chars leaves the 0 when it finds no digits or a number beyond 65535, so this catches
    // those, a missing colon and a plain 0.
    if (result.port == 0) throw std::invalid_argument("not a host:port: " + address);
    return result;
}

}  // namespace marovell
