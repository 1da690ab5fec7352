/*
 * Converts the fixed header in front of a packet to and from bytes: a check text, one byte of
 * flags, the body length and the message id, in this order. Each offset is built from the one
 * before, so writing and reading share one layout.
 */
#include "protocol/PacketHeader.h"

#include <algorithm>

#include "protocol/IKivMsg.h"

namespace marovell {

namespace {

constexpr std::size_t flagsAt = PacketHeader::packet_header_check_len;
constexpr std::size_t lengthAt = flagsAt + PacketHeader::packet_header_reserved_len;
constexpr std::size_t idAt = lengthAt + PacketHeader::packet_header_body_len;

}  // namespace

void PacketHeader::MakeHeader(const IKivMsg& message, std::size_t bytes) {
    bodylength = static_cast<std::int32_t>(bytes);
    msgid = message.GetMessageID();
}

// The span must have room for the whole header; its size isn't checked.
void PacketHeader::WriteStream(std::span<std::uint8_t> to) const {
    std::ranges::copy(packet_header_check_str, to.begin());
    to[flagsAt] = reserved;
    for (int i = 0; i < 4; ++i) {
        // Highest byte first: a length of 300 becomes 0, 0, 1, 44.
        to[lengthAt + i] = static_cast<std::uint8_t>(bodylength >> (24 - 8 * i));
        to[idAt + i] = static_cast<std::uint8_t>(msgid >> (24 - 8 * i));
    }
}

bool PacketHeader::InitHeader(Bytes from) {
    // Both checks come before the first assignment, so a refused header leaves the object
    // unchanged.
    if (from.size() != packet_header_len ||
        !std::ranges::equal(from.first(packet_header_check_len), bytesOf(packet_header_check_str))) {
        return false;
    }
    reserved = from[flagsAt];
    const auto number = [&](Bytes bytes) {
        std::uint32_t value = 0;
        // Each step moves the value up 8 bits, so the highest byte must come first; in the other
        // order the bytes are taken from the last to the first.
        for (int i = 0; i < 4; ++i) value = value << 8 | bytes[GetPacketEndianType() == BigEndian ? i : 3 - i];
        return value;
    };
    bodylength = static_cast<std::int32_t>(number(from.subspan(lengthAt, packet_header_body_len)));
    msgid = number(from.subspan(idAt, packet_header_msgid_len));
    return true;
}

}  // namespace marovell
