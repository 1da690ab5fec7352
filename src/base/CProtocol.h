#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <vector>

#include "platform/Network.h"

namespace marovell {

// Cuts what arrives on a connection of the debug log into packets (LogLine tells how they look) and hands each body to
// the reader of its code. Bodies that nobody reads are skipped.
class CProtocol {
public:
    static constexpr std::size_t LENGTH_HEADER = 10;
    static std::uint32_t number(Bytes littleEndian);

    using Reader = std::function<void(Bytes body)>;

    // Throws when the code has a reader already.
    void addReadMethod(std::uint32_t code, Reader reader);

    void readResponse(Bytes arrived);

    std::size_t bytesAvailable() const { return m_buffer.size(); }        // of a packet that is not complete
    bool bPacketLag() const { return m_buffer.size() >= LENGTH_HEADER; }  // its header is

    // How many arrivals in a row have added to a packet without completing it.
    int stalls() const { return m_stalls; }

    // Forgets half a packet of the connection before.
    void restart() {
        m_buffer.clear();
        m_stalls = 0;
    }

private:
    std::map<std::uint32_t, Reader> m_readers;
    std::vector<std::uint8_t> m_buffer;  // the beginning of a packet
    int m_stalls = 0;
};

}  // namespace marovell
