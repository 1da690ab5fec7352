#include "protocol/CommonConnector.h"

#include <bitset>
#include <stdexcept>
#include <utility>

namespace marovell {
namespace {

std::string binaryDigits(Bytes bytes) {
    std::string digits;
    for (const std::uint8_t byte : bytes) digits += std::bitset<8>(byte).to_string();
    return digits;
}

}  // namespace

CommonConnector::CommonConnector(std::string name, std::shared_ptr<Socket> accepted)
    : m_strConnctorName(std::move(name)), m_socket(std::move(accepted)) {
    m_socket->onData = {*this, [this](Bytes data) { receive(data); }};
    m_socket->onClosed = {*this, [this] { closeListener(); }};
    m_socket->onError = {*this, [this](const std::string& reason) { ioErrorListener(reason); }};
}

void CommonConnector::closeListener() {
    if (const std::size_t unread = m_socketBuffer.unread().size()) {
        debug("ERROR", "closeListener SocketBuffer:", unread, " socket:0");
    }
    m_socketBuffer.clear();
    m_closeCallback();
}

void CommonConnector::ioErrorListener(const std::string& reason) {
    debug("ASSERT", m_strConnctorName, " I/O Error: ", reason);
    m_socketBuffer.clear();
    m_callbackIOError();
}

bool CommonConnector::Connect(const std::string& host, std::int64_t port, Callback<void()> connected,
                              Duration timeout) {
    debug("SECURE1", "서버 접속 시도 Connect(", host, ",", port, ")");
    if (!std::in_range<std::uint16_t>(port)) return false;
    m_socketBuffer.clear();
    m_socket->onConnected = std::move(connected);
    m_socket->connect(host, static_cast<std::uint16_t>(port), timeout);
    return true;
}

void CommonConnector::close() {
    m_socket->close();
    m_socketBuffer.clear();
}

void CommonConnector::onDispose() {
    close();
    m_socket->dispose();
}

bool CommonConnector::Send(const IKivMsg& message) {
    if (!isConnected()) {
        debug("ERROR", "패킷 전송 실패 kivmsg.GetMessageName=", message.GetMessageName(), " data:", message);
        return false;
    }
    PacketHeader header;
    header.msgid = message.GetMessageID();
    m_packet.clear();
    m_packet.prepare(header.packet_header_len);
    m_packet.commit(header.packet_header_len);
    message.Save(m_packet);
    header.bodylength = static_cast<std::int32_t>(m_packet.written().size() - header.packet_header_len);
    header.WriteStream(m_packet.written());
    m_socket->write(m_packet.written());
    if (m_bPacketLog) debug("PACKET_SEND", message.GetMessageName(), " ", message);
    return true;
}

// An error that isn't a handler's means that the stream can't be followed: what has arrived is dropped, and the next
// data is taken for the start of a packet.
void CommonConnector::receive(Bytes data) {
    m_socketBuffer.append(data);
    const auto self = life();  // a handler may be the end of this connector
    try {
        while (self->alive && readPacket()) {
        }
    } catch (const std::exception& error) {
        m_socketBuffer.clear();
        const auto tell = m_callbackFramingError;
        if (!tell) throw;
        return tell(error.what());
    }
    if (self->alive) m_socketBuffer.forgetRead();
}

bool CommonConnector::readPacket() {
    const Bytes unread = m_socketBuffer.unread();
    if (unread.size() < PacketHeader::packet_header_len) return false;
    const Bytes start = unread.first(PacketHeader::packet_header_len);
    PacketHeader header;
    if (!header.InitHeader(start)) {
        refuse("false == packetHeader.InitHeader", " currlen:12 byte:" + binaryDigits(start));
    }
    m_iBeforMsgID = header.msgid;
    m_iBeforBodyLength = header.bodylength;
    if (header.bodylength < 0 || header.bodylength > m_longestBody) refuse("packetHeader.GetPacketBodyLength()");
    if (unread.size() - start.size() < static_cast<std::size_t>(header.bodylength)) return false;
    if (header.GetVERSION() < PacketHeader::VERSION) {
        refuse("packetHeader.GetVERSION() < Pello.Kiv2.PacketHeader.VERSION ");
    }
    m_socketBuffer.order = header.GetPacketEndianType();
    m_socketBuffer.skip(start.size());
    m_dispatcher.DoDispatcher(header, m_socketBuffer);
    return true;
}

void CommonConnector::refuse(const std::string& why, const std::string& more) const {
    throw std::runtime_error(why + " -> beformsgid:" + std::to_string(m_iBeforMsgID) +
                             " beforlen:" + std::to_string(m_iBeforBodyLength) + more);
}

}  // namespace marovell
