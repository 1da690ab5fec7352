#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <vector>

#include "base/CHeaderMaker.h"
#include "base/NUserInfo.h"

namespace marovell {

// Cuts what arrives on a connection of the debug log into packets (CHeaderMaker tells how they begin) and hands each
// body to the reader of its code. Bodies that nobody reads are skipped.
class CProtocol {
public:
    explicit CProtocol(Socket* server = nullptr) : m_modNUserInfo(server) {}

    const NUserInfo& gs_oModNUserInfo() const { return m_modNUserInfo; }  // writes to the server, if there is one

    static std::uint32_t number(Bytes littleEndian);

    using Reader = std::function<void(Bytes body)>;

    // Throws when the code has a reader already.
    void addReadMethod(std::uint32_t code, Reader reader);

    void readResponse(Bytes arrived);
    void skipPacket(Bytes body);

    std::size_t bytesAvailable() const { return m_buffer.size(); }  // of a packet that is not complete
    bool bPacketLag() const { return m_buffer.size() >= CHeaderMaker::LENGTH_HEADER; }  // its header is

    // How many arrivals in a row have added to a packet without completing it.
    int stalls() const { return m_stalls; }

    // Forgets half a packet of the connection before.
    void restart() {
        m_buffer.clear();
        m_stalls = 0;
    }

private:
    const NUserInfo m_modNUserInfo;
    std::map<std::uint32_t, Reader> m_readers;
    std::vector<std::uint8_t> m_buffer;  // the beginning of a packet
    int m_stalls = 0;
};

}  // namespace marovell
