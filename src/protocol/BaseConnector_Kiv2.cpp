/*
 * Cuts the bytes from a socket into packets for the dispatcher, and writes messages as packets.
 * Received data goes through receive() into m_socketBuffer, where readPacket() takes one packet at
 * a time; an incomplete one waits there for more data. The buffer is emptied whenever a connection
 * ends or begins, so that half a packet is never joined to bytes of the next connection. A header
 * that makes no sense ends in refuse(), whose exception receive() catches.
 */
#include "protocol/BaseConnector_Kiv2.h"

#include <bitset>
#include <stdexcept>
#include <utility>

#include "base/CDebug.h"

namespace marovell {
namespace {

std::string binaryDigits(Bytes bytes) {
    std::string digits;
    for (const std::uint8_t byte : bytes) digits += std::bitset<8>(byte).to_string();
    return digits;
}

}  // namespace

BaseConnector_Kiv2::BaseConnector_Kiv2(std::shared_ptr<Socket> accepted) : m_socket(std::move(accepted)) {
    m_socket->onData = {*this, [this](Bytes data) { receive(data); }};
    m_socket->onClosed = {*this, [this] { closeListener(); }};
    const auto fail = [this](const std::string& reason) {
        m_socketBuffer.clear();
        ioErrorListener(reason);
    };
    m_socket->onError = {*this, fail};
}

void BaseConnector_Kiv2::closeListener() {
    if (const std::size_t unread = m_socketBuffer.unread().size()) {
        debug("ERROR", "closeListener SocketBuffer:", unread, " socket:0");
    }
    m_socketBuffer.clear();
    m_closeCallback();
}

void BaseConnector_Kiv2::ioErrorListener(const std::string&) {
    dispatchEvent(ConnectorEvent::EVENT_CONNECTOR_ERROR_IO, {.type = ConnectorEvent::EVENT_CONNECTOR_ERROR_IO});
}

bool BaseConnector_Kiv2::Connect(const std::string& host, std::int64_t port, Callback<void()> connected,
                                 Duration timeout) {
    // Checked before the cast, which would turn 70000 into port 4464.
    if (!std::in_range<std::uint16_t>(port)) return false;
    m_socketBuffer.clear();
    m_socket->onConnected = std::move(connected);
    m_socket->connect(host, static_cast<std::uint16_t>(port), timeout);
    return true;
}

void BaseConnector_Kiv2::close() {
    m_socket->close();
    m_socketBuffer.clear();
}

void BaseConnector_Kiv2::onDispose() {
    close();
    m_socket->dispose();
}

bool BaseConnector_Kiv2::Send(const IKivMsg& message) {
    if (!isConnected()) return false;
    SendMsg(*m_socket, message);
    return true;
}

void SendMsg(Socket& socket, const IKivMsg& message) {
    ByteStream packet;
    // Room for the header is left at the front and filled last, because the body's length is known
    // only after Save(). written() is called anew each time, as Save() may have moved the bytes.
    packet.prepare(PacketHeader::packet_header_len);
    packet.commit(PacketHeader::packet_header_len);
    message.Save(packet);
    PacketHeader header;
    header.MakeHeader(message, packet.written().size() - PacketHeader::packet_header_len);
    header.WriteStream(packet.written());
    socket.write(packet.written());
}

// An error that isn't a handler's means that the stream can't be followed: what has arrived is dropped, and the next
// data is taken for the start of a packet.
void BaseConnector_Kiv2::receive(Bytes data) {
    m_socketBuffer.append(data);
    const auto self = life();  // a handler may be the end of this connector
    try {
        while (self->alive && readPacket()) {
        }
    } catch (const std::exception& error) {
        m_socketBuffer.clear();
        // A copy, so that the callback may replace itself or end the connector while it runs.
        const auto tell = m_callbackFramingError;
        if (!tell) throw;
        return tell(error.what());
    }
    // Done once after the loop, so the bytes left over are moved once and not for each packet.
    if (self->alive) m_socketBuffer.forgetRead();
}

bool BaseConnector_Kiv2::readPacket() {
    const Bytes unread = m_socketBuffer.unread();
    // False means that more data is needed. Nothing has been skipped by then, so the same header
    // is read again next time.
    if (unread.size() < PacketHeader::packet_header_len) return false;
    const Bytes start = unread.first(PacketHeader::packet_header_len);
    PacketHeader header;
    if (!header.InitHeader(start)) {
        // The two numbers in the error are still those of the header before, hence the bits of
        // this one.
        refuse("false == packetHeader.InitHeader", " currlen:12 byte:" + binaryDigits(start));
    }
    m_iBeforMsgID = header.GetPacketMsgId();
    m_iBeforBodyLength = header.GetPacketBodyLength();
    // Tested before waiting for the body, or a false length would keep the connection waiting for
    // bytes that don't come. It also rules out negative values for the cast below.
    if (m_iBeforBodyLength < 0 || m_iBeforBodyLength > m_longestBody) refuse("packetHeader.GetPacketBodyLength()");
    if (unread.size() - start.size() < static_cast<std::size_t>(m_iBeforBodyLength)) return false;
    if (header.GetVERSION() < PacketHeader::VERSION) {
        refuse("packetHeader.GetVERSION() < Pello.Kiv2.PacketHeader.VERSION ");
    }
    m_socketBuffer.order = header.GetPacketEndianType();
    // Only the header is skipped here; the dispatcher has to read past the body, or the next round
    // would take it for a header.
    m_socketBuffer.skip(start.size());
    m_dispatcher.DoDispatcher(header, m_socketBuffer);
    return true;
}

void BaseConnector_Kiv2::refuse(const std::string& why, const std::string& more) const {
    throw std::runtime_error(why + " -> beformsgid:" + std::to_string(m_iBeforMsgID) +
                             " beforlen:" + std::to_string(m_iBeforBodyLength) + more);
}

}  // namespace marovell
