#pragma once

#include <cstdint>
#include <cstring>
#include <vector>

namespace marovell {

// Which entries of a list have changed. Asked in order, and free of charge when there are none. Each has a byte of its
// own, so that marking one doesn't wait for the one before.
class Marks {
public:
    void clear(std::size_t count) {
        m_marks.assign(count, 0);
        m_any = false;
    }
    void set(std::size_t index) {
        m_marks[index] = 1;
        m_any = true;
    }
    bool has(std::size_t index) const { return m_marks[index]; }
    bool any() const { return m_any; }

    // The first marked entry from an index on, or the end of the list.
    std::uint32_t next(std::size_t from) const {
        if (from < m_marks.size() && m_marks[from]) return std::uint32_t(from);
        const void* const mark = std::memchr(m_marks.data() + from, 1, m_marks.size() - from);
        return std::uint32_t(mark ? static_cast<const std::uint8_t*>(mark) - m_marks.data() : m_marks.size());
    }

private:
    std::vector<std::uint8_t> m_marks;
    bool m_any = false;
};

}  // namespace marovell
