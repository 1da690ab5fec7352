#pragma once

#include <algorithm>
#include <bit>
#include <cstdint>
#include <span>
#include <vector>

#include "platform/network/Network.h"

namespace marovell {

// Bytes on their way to or from a socket: written at the end, read from the front, numbers in one of the byte orders.
class ByteStream {
public:
    ByteStream() = default;
    explicit ByteStream(Bytes bytes) { append(bytes); }

    std::endian order = std::endian::big;

    Bytes unread() const { return Bytes(m_room).subspan(m_begin, m_end - m_begin); }
    void skip(std::size_t size) { m_begin += size; }
    void rewind() { m_begin = 0; }
    void clear() { m_begin = m_end = 0; }
    void forgetRead() {
        if (m_begin == 0) return;
        std::copy(m_room.begin() + m_begin, m_room.begin() + m_end, m_room.begin());
        m_end -= m_begin;
        m_begin = 0;
    }

    void append(Bytes bytes) {
        std::copy(bytes.begin(), bytes.end(), prepare(bytes.size()).begin());
        commit(bytes.size());
    }

    // For writing in place: room for some bytes or more behind the last one, and then how many of them were written.
    std::span<std::uint8_t> prepare(std::size_t size) {
        if (m_room.size() - m_end < size) m_room.resize(m_end + std::max(size, m_end));
        return std::span(m_room).subspan(m_end);
    }
    void commit(std::size_t size) { m_end += size; }
    std::span<std::uint8_t> written() { return std::span(m_room).first(m_end); }

private:
    std::vector<std::uint8_t> m_room;
    std::size_t m_begin = 0;  // of what has not been read
    std::size_t m_end = 0;    // of what has been written
};

}  // namespace marovell
