/*
 * Searches the marks a 64-bit word at a time, so that long unmarked stretches cost little.
 */
#include "display/DrawList.h"

#include <algorithm>

namespace marovell {

std::uint32_t Marks::next(std::uint32_t from, std::uint32_t end) const {
    if (from >= end) return end;
    // Shifting down and up again clears the marks before `from`: 70 lies in word 1, whose lowest 6
    // bits go.
    std::uint64_t bits = m_bits[from / 64] >> from % 64 << from % 64;
    for (std::size_t word = from / 64;; bits = m_bits[word]) {
        if (bits) return std::min(std::uint32_t(word * 64) + std::uint32_t(std::countr_zero(bits)), end);
        if (++word * 64 >= end) return end;
    }
}

}  // namespace marovell
