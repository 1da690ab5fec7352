#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "platform/network/Network.h"

namespace marovell {

// A line of the debug log, as the log server reads it from the body of a packet: the colour, the length of the text,
// the text in UTF-8. NUserInfo writes it.
struct LogLine {
    static constexpr std::size_t textStart = 8;

    std::uint32_t colour;  // 0xRRGGBB
    std::string text;

    // Nothing when the body is broken.
    static std::optional<LogLine> read(Bytes body);
};

}  // namespace marovell
