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
        m_marks.assign(count, Mark::none);
        m_any = false;
    }
    void set(std::size_t index) {
        m_marks[index] = Mark::set;
        m_any = true;
    }
    bool has(std::size_t index) const { return m_marks[index] == Mark::set; }
    bool any() const { return m_any; }

    // The first marked entry from an index on, or the end of the list.
    std::uint32_t next(std::size_t from) const {
        if (from < m_marks.size() && has(from)) return std::uint32_t(from);
        const void* const mark = std::memchr(m_marks.data() + from, 1, m_marks.size() - from);
        return std::uint32_t(mark ? static_cast<const Mark*>(mark) - m_marks.data() : m_marks.size());
    }

private:
    // A type of its own tells the compiler that writing a mark changes nothing else.
    enum class Mark : std::uint8_t { none, set };

    std::vector<Mark> m_marks;
    bool m_any = false;
};

}  // namespace marovell
