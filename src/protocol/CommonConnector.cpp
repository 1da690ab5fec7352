/*
 * Adds logging to connecting, sending and I/O errors, and leaves the work to the base class.
 */
#include "protocol/CommonConnector.h"

namespace marovell {

bool CommonConnector::Connect(const std::string& host, std::int64_t port, Callback<void()> connected,
                              Duration timeout) {
    debug("SECURE1", "서버 접속 시도 Connect(", host, ",", port, ")");
    return BaseConnector_Kiv2::Connect(host, port, std::move(connected), timeout);
}

bool CommonConnector::Send(const IKivMsg& message) {
    const bool isSent = BaseConnector_Kiv2::Send(message);
    if (!isSent) {
        // Failures are logged even when the packet log is off.
        debug("ERROR", "패킷 전송 실패 kivmsg.GetMessageName=", message.GetMessageName(), " data:", message);
    } else if (m_bPacketLog) {
        debug("PACKET_SEND", message.GetMessageName(), " ", message);
    }
    return isSent;
}

// Replaces the base class's version: the failure goes to m_callbackIOError and isn't dispatched as
// an event.
void CommonConnector::ioErrorListener(const std::string& reason) {
    debug("ASSERT", m_strConnctorName, " I/O Error: ", reason);
    m_callbackIOError();
}

}  // namespace marovell
