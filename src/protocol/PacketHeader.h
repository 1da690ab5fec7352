#pragma once

#include <bit>
#include <cstdint>
#include <span>
#include <string_view>

#include "platform/network/Network.h"

namespace marovell {

class IKivMsg;

// The twelve bytes in front of every message on a connection: "KIV", the flags, the length of the body and the
// message's id. The flags name the byte order of all that follows; what we send is big-endian.
struct PacketHeader {
    static constexpr std::string_view packet_header_check_str = "KIV";
    static constexpr std::size_t packet_header_check_len = 3, packet_header_reserved_len = 1,
                                 packet_header_body_len = 4, packet_header_msgid_len = 4;
    static constexpr std::size_t packet_header_len =
        packet_header_check_len + packet_header_reserved_len + packet_header_body_len + packet_header_msgid_len;
    static constexpr std::uint8_t EndianCheck = 128;  // this flag is set for big-endian
    static constexpr std::endian LittleEndian = std::endian::little, BigEndian = std::endian::big;
    static constexpr std::uint8_t VERSION = 2;  // the lowest three flags; later versions are read, too

    // Of what we send.
    static constexpr std::endian GetSystemEndianType() { return BigEndian; }
    static constexpr int GetSystemVERSION() { return VERSION; }

    std::uint8_t reserved = EndianCheck | VERSION;  // the flags
    std::int32_t bodylength = 0;
    std::uint32_t msgid = 0;

    void MakeHeader(const IKivMsg& message, std::size_t bytes);  // of a message that has so many

    std::int32_t GetPacketBodyLength() const { return bodylength; }
    std::uint32_t GetPacketMsgId() const { return msgid; }
    std::endian GetPacketEndianType() const { return reserved & EndianCheck ? BigEndian : LittleEndian; }
    int GetVERSION() const { return reserved & 7; }

    void WriteStream(std::span<std::uint8_t> to) const;
    bool InitHeader(Bytes from);  // tells whether this is a header
};

}  // namespace marovell
