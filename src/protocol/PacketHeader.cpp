#include "protocol/PacketHeader.h"

#include <algorithm>

namespace marovell {

void PacketHeader::WriteStream(std::span<std::uint8_t> to) const {
    std::ranges::copy(packet_header_check_str, to.begin());
    to[3] = reserved;
    for (int i = 0; i < 4; ++i) {
        to[4 + i] = static_cast<std::uint8_t>(bodylength >> (24 - 8 * i));
        to[8 + i] = static_cast<std::uint8_t>(msgid >> (24 - 8 * i));
    }
}

bool PacketHeader::InitHeader(Bytes from) {
    if (from.size() != packet_header_len || !std::ranges::equal(from.first(3), bytesOf(packet_header_check_str))) {
        return false;
    }
    reserved = from[3];
    const auto number = [&](Bytes bytes) {
        std::uint32_t value = 0;
        for (int i = 0; i < 4; ++i) value = value << 8 | bytes[GetPacketEndianType() == std::endian::big ? i : 3 - i];
        return value;
    };
    bodylength = static_cast<std::int32_t>(number(from.subspan(4, 4)));
    msgid = number(from.subspan(8, 4));
    return true;
}

}  // namespace marovell
