/*
 * Draws indices, chances and elements from one seeded generator, so the same calls in the same
 * order give the same results.
 */
#pragma once

#include <cstdint>
#include <random>

namespace marovell {

// Chance that repeats with its seed.
class Dice {
public:
    explicit Dice(std::uint64_t seed) : m_random(seed) {}

    // The count must not be 0, as the remainder would be undefined; oneOf therefore needs a choice
    // that isn't empty.
    std::size_t below(std::size_t count) { return m_random() % count; }
    // Chances count in thousandths: 0.3 holds for the draws 0 to 299.
    bool happens(double chance) { return double(below(1000)) < chance * 1000; }
    auto& oneOf(auto& choices) { return choices[below(std::size(choices))]; }

private:
    std::mt19937_64 m_random;
};

}  // namespace marovell
