#include "base/LogLine.h"

#include <limits>

#include "base/CProtocol.h"
#include "base/SHeaderCode.h"
#include "base/Utf8.h"

namespace marovell {
namespace {

constexpr std::size_t bodyStart = 8;  // colour and length, in front of the text
constexpr std::size_t longestText = std::numeric_limits<std::uint16_t>::max() - CProtocol::LENGTH_HEADER - bodyStart;

std::string_view cut(std::string_view text) {
    if (text.size() <= longestText) return text;
    std::size_t end = longestText;
    while (end > 0 && isWithinLetter(text[end])) --end;
    return text.substr(0, end);
}

}  // namespace

std::vector<std::uint8_t> LogLine::packet(std::string_view text, std::uint32_t colour) {
    text = cut(text);
    const std::size_t length = CProtocol::LENGTH_HEADER + bodyStart + text.size();
    std::vector<std::uint8_t> packet;
    packet.reserve(length);
    const auto put = [&packet](std::size_t number, int bytes) {
        for (; bytes > 0; --bytes, number >>= 8) packet.push_back(number & 0xFF);
    };
    put(length, 2);
    put(SHeaderCode::NGameInfo_CQ_gameLogMessage, 4);
    put(SHeaderCode::NGameInfo_CQ_gameLogMessage, 4);
    put(colour, 4);
    put(text.size(), 4);
    packet.insert(packet.end(), text.begin(), text.end());
    return packet;
}

std::optional<LogLine> LogLine::read(Bytes body) {
    if (body.size() < bodyStart) return {};
    const Bytes text = body.subspan(bodyStart);
    if (text.size() != CProtocol::number(body.subspan(4, 4))) return {};
    return LogLine{CProtocol::number(body.first(4)), std::string(text.begin(), text.end())};
}

}  // namespace marovell
