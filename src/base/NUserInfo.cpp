/*
 * Packs a log line into a single packet, header first, then colour, text length and text, and
 * writes it to the socket. The text is shortened beforehand to what the header's length field can
 * express.
 */
#include "base/NUserInfo.h"

#include <limits>

#include "base/CHeaderMaker.h"
#include "base/LogLine.h"
#include "base/SHeaderCode.h"
#include "base/Utf8.h"

namespace marovell {

static std::string_view cut(std::string_view text) {
    // The header states the length in two bytes, which leaves 65535 - 10 - 8 = 65517 for the text.
    constexpr std::size_t longest =
        std::numeric_limits<std::uint16_t>::max() - CHeaderMaker::LENGTH_HEADER - LogLine::textStart;
    if (text.size() <= longest) return text;
    // Looks at the first byte to be dropped and steps back while it continues a letter. If a
    // letter of three bytes starts at 65516, the cut moves there and the letter goes entirely.
    std::size_t end = longest;
    while (end > 0 && isWithinLetter(text[end])) --end;
    return text.substr(0, end);
}

void NUserInfo::cq_gameLogMessage(std::string_view line, std::uint32_t colour) const {
    constexpr std::size_t mostUnsent = 16 << 20;
    // Above 16 MiB of unsent data lines are dropped, so a server that has stopped reading can't
    // make the queue grow on.
    if (!m_server || !m_server->connected() || m_server->unsent() > mostUnsent) return;
    const std::string_view text = cut(line);
    const std::size_t length = CHeaderMaker::multyStringlen(text);
    auto packet = CHeaderMaker::makeHeader(CHeaderMaker::LENGTH_HEADER + LogLine::textStart + length,
                                           SHeaderCode::NGameInfo_CQ_gameLogMessage);
    CHeaderMaker::append(packet, colour, 4);
    CHeaderMaker::append(packet, length, 4);
    packet.insert(packet.end(), text.begin(), text.end());
    m_server->write(packet);
}

}  // namespace marovell
