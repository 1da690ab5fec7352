#pragma once

#include <cstdint>
#include <initializer_list>

namespace marovell::economy {

// Numbers that look random but follow from a few others, on every machine alike. What is made of them needs no storing.
class Dice {
public:
    explicit Dice(std::initializer_list<std::int64_t> seeds) {
        for (const std::int64_t seed : seeds) m_state = next() ^ std::uint64_t(seed);
    }

    std::int64_t between(std::int64_t least, std::int64_t most) {
        return least + std::int64_t(next() % std::uint64_t(most - least + 1));
    }

private:
    std::uint64_t next() {  // SplitMix64
        std::uint64_t bits = m_state += 0x9e3779b97f4a7c15;
        bits = (bits ^ bits >> 30) * 0xbf58476d1ce4e5b9;
        bits = (bits ^ bits >> 27) * 0x94d049bb133111eb;
        return bits ^ bits >> 31;
    }

    std::uint64_t m_state = 0;
};

}  // namespace marovell::economy
