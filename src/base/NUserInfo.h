#pragma once

#include <cstdint>
#include <string_view>

#include "platform/network/Socket.h"

namespace marovell {

// Writes the packets that the game sends to the developers' log server.
class NUserInfo {
public:
    explicit NUserInfo(Socket* server) : m_server(server) {}

    // Sends a line of the log, or drops it when there is no connection or the server reads no more. One that is too
    // long for a packet is cut at the end of a character.
    void cq_gameLogMessage(std::string_view text, std::uint32_t colour) const;

private:
    Socket* m_server;
};

}  // namespace marovell
