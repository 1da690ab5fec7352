/*
 * Gathers arriving bytes in m_buffer, cuts off the packets that are complete and calls the reader
 * registered for their code. What is left waits there for the next arrival.
 */
#include "base/CProtocol.h"

#include <iostream>
#include <stdexcept>

namespace marovell {
namespace {

// The length of the first packet in the data, or more than there is while its header is incomplete.
std::size_t packetLength(Bytes data) {
    // Ten is more than the data has, which ends the loop in readResponse. Below, a stated length
    // under ten is raised to ten, so that each round of that loop consumes something.
    if (data.size() < CHeaderMaker::LENGTH_HEADER) return CHeaderMaker::LENGTH_HEADER;
    return std::max<std::size_t>(CProtocol::number(data.first(2)), CHeaderMaker::LENGTH_HEADER);
}

}  // namespace

std::uint32_t CProtocol::number(Bytes littleEndian) {
    std::uint32_t number = 0;
    // Goes from the last byte to the first: 34 12 gives 0x1234, and no bytes give 0.
    for (std::size_t i = littleEndian.size(); i-- > 0;) number = number << 8 | littleEndian[i];
    return number;
}

void CProtocol::addReadMethod(std::uint32_t code, Reader reader) {
    if (!m_readers.emplace(code, std::move(reader)).second) {
        throw std::logic_error("해당 헤더에 대한 처리 함수는 등록 할수 없음. 이미 등록된 HeaderCode 입니다.");
    }
}

void CProtocol::skipPacket(Bytes) {
    std::clog << "skipData" << std::endl;
}

void CProtocol::readResponse(Bytes arrived) {
    const bool pending = bPacketLag();
    m_buffer.insert(m_buffer.end(), arrived.begin(), arrived.end());
    // The packets are views into m_buffer, so it must stay unchanged until the loop is over: a
    // reader must not call restart or readResponse.
    Bytes rest = m_buffer;
    while (packetLength(rest) <= rest.size()) {
        const Bytes packet = rest.first(packetLength(rest));
        rest = rest.subspan(packet.size());
        const Bytes body = packet.subspan(CHeaderMaker::LENGTH_HEADER);
        const auto reader = m_readers.find(number(packet.subspan(2, 4)));
        reader == m_readers.end() ? skipPacket(body) : reader->second(body);
    }
    // Counts an arrival when a header was already waiting and no packet could be cut off;
    // otherwise the count starts again at 0.
    m_stalls = pending && rest.size() == m_buffer.size() ? m_stalls + 1 : 0;
    m_buffer.erase(m_buffer.begin(), m_buffer.end() - rest.size());
}

}  // namespace marovell
