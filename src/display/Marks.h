#pragma once

#include <algorithm>
#include <bit>
#include <cstdint>
#include <vector>

namespace marovell {

// Which entries of a list have changed. Asked in order, and free of charge when there are none.
class Marks {
public:
    void clear(std::size_t count) {
        m_bits.assign(count / 64 + 1, 0);
        m_any = false;
    }
    void set(std::uint32_t index) {
        m_bits[index / 64] |= std::uint64_t(1) << index % 64;
        m_any = true;
    }
    bool has(std::uint32_t index) const { return m_bits[index / 64] >> index % 64 & 1; }
    bool any() const { return m_any; }

    // The first marked entry from an index on, or `end`.
    std::uint32_t next(std::uint32_t from, std::uint32_t end) const {
        if (from >= end) return end;
        std::size_t word = from / 64;
        std::uint64_t bits = m_bits[word] >> from % 64 << from % 64;
        while (!bits) {
            if (++word * 64 >= end) return end;
            bits = m_bits[word];
        }
        return std::min(std::uint32_t(word * 64) + std::uint32_t(std::countr_zero(bits)), end);
    }

private:
    std::vector<std::uint64_t> m_bits;
    bool m_any = false;
};

}  // namespace marovell
