#pragma once

#include <cstdint>
#include <limits>
#include <optional>
#include <random>

namespace marovell::rules {

// Where cards, prizes and lots come from: the system's cryptographic randomness, or a seed for a run that must repeat.
class Chance {
public:
    static Chance unpredictable() { return {}; }
    explicit Chance(std::uint64_t seed) : m_seeded(seed) {}

    // Another one of the same kind, whose numbers don't depend on how many are taken from this one afterwards.
    Chance branch() { return m_seeded ? Chance((*this)()) : unpredictable(); }

    int between(int least, int most) { return std::uniform_int_distribution(least, most)(*this); }
    int below(std::size_t count) { return between(0, static_cast<int>(count) - 1); }
    bool oneIn(std::size_t count) { return below(count) == 0; }

    using result_type = std::uint64_t;
    static constexpr result_type min() { return 0; }
    static constexpr result_type max() { return std::numeric_limits<result_type>::max(); }
    result_type operator()() { return m_seeded ? (*m_seeded)() : fromSystem(); }

private:
    Chance() = default;
    static result_type fromSystem();

    std::optional<std::mt19937_64> m_seeded;
};

}  // namespace marovell::rules
