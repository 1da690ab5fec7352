/*
 * Takes a log line apart from a packet's body.
 */
#include "base/LogLine.h"

#include "base/CProtocol.h"

namespace marovell {

std::optional<LogLine> LogLine::read(Bytes body) {
    if (body.size() < textStart) return {};
    const Bytes text = body.subspan(textStart);
    // The stated length must match exactly, so missing text and surplus bytes are both refused.
    if (text.size() != CProtocol::number(body.subspan(4, 4))) return {};
    return LogLine{CProtocol::number(body.first(4)), std::string(text.begin(), text.end())};
}

}  // namespace marovell
