#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace marovell {

// Begins the packets of the debug log. Their header has ten bytes: the length of the whole packet, then its code twice.
// All numbers are little-endian.
struct CHeaderMaker {
    static constexpr std::size_t LENGTH_HEADER = 10;

    static std::vector<std::uint8_t> makeHeader(std::size_t length, std::uint32_t code);

    // The bytes of a text on the wire, where it is in UTF-8 as everywhere.
    static std::size_t multyStringlen(std::string_view text) { return text.size(); }

    static void append(std::vector<std::uint8_t>& packet, std::size_t number, int bytes);
};

}  // namespace marovell
