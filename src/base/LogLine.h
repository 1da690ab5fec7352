#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/Network.h"

namespace marovell {

// A line of the debug log on its way to the log server. Its packet has a header of ten bytes (the length of the whole
// packet, then the code twice) and a body: the colour, the length of the text, the text in UTF-8. All numbers are
// little-endian.
struct LogLine {
    std::uint32_t colour;  // 0xRRGGBB
    std::string text;

    // A text that is too long for a packet is cut at the end of a character.
    static std::vector<std::uint8_t> packet(std::string_view text, std::uint32_t colour);

    // Nothing when the body is broken.
    static std::optional<LogLine> read(Bytes body);
};

}  // namespace marovell
