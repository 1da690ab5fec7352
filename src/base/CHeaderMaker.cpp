/*
 * Builds packet headers and writes numbers byte by byte, the lowest first.
 */
#include "base/CHeaderMaker.h"

namespace marovell {

std::vector<std::uint8_t> CHeaderMaker::makeHeader(std::size_t length, std::uint32_t code) {
    std::vector<std::uint8_t> header;
    // Reserves room for the whole packet, so that adding the body needn't reallocate.
    header.reserve(length);
    append(header, length, 2);
    append(header, code, 4);
    append(header, code, 4);
    return header;
}

// Writing 0x1234 in two bytes gives 34 12; higher bytes are dropped.
void CHeaderMaker::append(std::vector<std::uint8_t>& packet, std::size_t number, int bytes) {
    for (; bytes > 0; --bytes, number >>= 8) packet.push_back(number & 0xFF);
}

}  // namespace marovell
