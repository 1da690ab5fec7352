#pragma once

#include <cstdint>

namespace marovell {

// An amount in hundredths of a chip, as on the wire. Bets are whole chips, so their halves are exact.
using Money = std::int64_t;

constexpr Money chips(std::int64_t count) {
    return count * 100;
}

// Thousands, millions and billions of chips: 250_K.
constexpr Money operator""_K(unsigned long long count) {
    return chips(1'000) * Money(count);
}
constexpr Money operator""_M(unsigned long long count) {
    return 1'000_K * Money(count);
}
constexpr Money operator""_B(unsigned long long count) {
    return 1'000_M * Money(count);
}

}  // namespace marovell
