#pragma once

#include <concepts>
#include <string>

namespace marovell {

// A number as the whole game writes it: the shortest text that reads back as the same number, without needless zeros,
// and with an exponent only from 10^21 up (1.5e+21) and below a millionth (1e-7).
std::string numberText(double number);

template <std::integral Number>
std::string numberText(Number number) {
    return std::to_string(number);
}

// The shortest digits that read back as a positive number, and the power of ten of the first one: 0.025 is "25" and -2.
struct Decimal {
    std::string digits;
    int exponent;
};
Decimal shortestDecimal(double number);

std::string withCommas(std::string digits);                          // "1,234,567"
std::string withZeros(std::int64_t number, std::size_t digits = 2);  // "07"

}  // namespace marovell
